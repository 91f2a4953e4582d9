/*
 * Loads a .glb stream into native memory and has ModelReader build the model, with one picture
 * store for all models of this loader.
 */
namespace Gloamvale.Engine.Models;

internal sealed class ModelLoader : IContentLoader<Model>
{
    private readonly SharedPictures _pictures = new();

    public IReadOnlyList<string> Extensions { get; } = [".glb"];

    public Model StandIn =>
        new("Stand-in", [new ModelNode("Vis_StandIn") { Mesh = Shapes.Box(new Vector3(0.5f)), Materials = [Material.StandIn()] }], [])
        {
            IsStandIn = true,
        };

    public Model Load(string key, Stream file)
    {
        // Disposed when Load returns, so a model must not keep a view of these bytes.
        using var bytes = new NativeBytes((int)file.Length);
        file.ReadExactly(bytes.GetSpan());
        return ModelReader.Read(key, bytes.Memory, _pictures);
    }
}
