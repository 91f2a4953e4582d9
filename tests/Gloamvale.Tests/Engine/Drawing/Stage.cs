namespace Gloamvale.Tests.Engine.Drawing;

/// <summary>A camera at the origin that looks along +Z, and what the renderer would draw for it.</summary>
internal sealed class Stage : IDisposable
{
    private readonly CameraView _view;

    public Stage()
    {
        Camera = Test.Runtime.CreateObject("Camera").Add(new Camera { IsMain = true });
        _view = new CameraView(World);
    }

    public TestRuntime Test { get; } = new();
    public DrawingWorld World => Test.Runtime.Drawing;
    public Camera Camera { get; }
    public Mesh Cube { get; } = Shapes.Box(Vector3.One);

    public MeshRenderer Add(string name, float x, float z, Material? material = null) =>
        Test.Runtime.CreateObject(name, new Vector3(x, 0, z)).Add(new MeshRenderer(Cube, material ?? new Material { Name = name }));

    public void Refresh() => World.Refresh();

    public DrawList Gather()
    {
        Refresh();
        _view.Gather(Camera);
        return _view.List;
    }

    /// <summary>The materials' names in the order of the calls.</summary>
    public static string Names(DrawList list) => string.Join(' ', list.Batches.ToArray().Select(batch => batch.Material.Name));

    public string Seen() => string.Join(' ', Names(Gather()).Split(' ').Order());

    public void Dispose() => Test.Dispose();
}
