/*
 * A sock on a peg that the player can take, drawn from a pool. Build makes the template once: the
 * peg, one sock model for each pattern, a thin collider and the handle to aim at. OnPop then shows
 * the one sock that fits the running season, and the scene's updates swing it. Taking it goes
 * through Handle to SockCount, which collects the sock and so publishes it and pushes it back.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Rewards.SeasonPass.Collectables;

/// <summary>One of the neighbour's socks on its peg. It sways, and has the season's pattern.</summary>
public sealed class OddSock : VexelPassCollectableItem, IUpdate
{
    public const string ModelKey = "Models/World/OddSock";
    private const float SeenFrom = 40;
    private const float Swing = 9;

    private static readonly Vector3 AimSize = new(0.7f, 1.6f, 0.4f);
    private static readonly Vector3 PlungerSize = new(0.24f, 1.5f, 0.24f);
    private static readonly string[] Patterns = ["Winter", "Spring", "Summer", "Autumn"];

    [Inject] private readonly VexelPassManager _pass = null!;
    [Inject] private readonly SockCount _count = null!;
    private readonly List<SceneObject> _socks = [];
    private float _phase;

    public override void OnPop()
    {
        base.OnPop();
        // A random start within a full turn keeps neighbouring socks from swaying in step.
        _phase = Runtime.Random.Between(0, MathF.Tau);
        // A product id that ends in "autumn", in any case, gives 3. No match gives -1, which
        // Math.Max below turns into 0, so one sock is shown regardless.
        var pattern = Array.FindIndex(Patterns, name => _pass.GoldenPassProductId.EndsWith(name, StringComparison.OrdinalIgnoreCase));
        // Build fills _socks in the order of Patterns, so an index into one fits the other.
        foreach (var (index, sock) in _socks.Index())
            sock.IsActive = index == Math.Max(0, pattern);
    }

    void IUpdate.Update()
    {
        // The angles come from the clock and aren't added up, so skipped updates leave no jump to
        // catch up on.
        if (!Runtime.Drawing.IsInView(Object.Position, AimSize.Y, SeenFrom))
            return;

        var time = (float)Clock.Time + _phase;
        foreach (var sock in _socks)
            sock.LocalAngles = new Vector3(Swing * MathF.Sin(time * 1.3f), 0, Swing * MathF.Sin(time * 1.9f));
    }

    [Template(nameof(OddSock))]
    internal static void Build(SceneObject root)
    {
        Dress(root, "Body");
        var item = root.Add<OddSock>();
        var model = root.Runtime.Content.Require<Model>(ModelKey);
        // A pattern whose node the model lacks sits at the default position, the root's origin.
        foreach (var pattern in Patterns)
            item._socks.Add(Dress(root.AddChild(pattern, model.FindNode($"Vis_{pattern}")?.Position ?? default), pattern));
        var plunger = root.AddChild("Plunger");
        plunger.Layer = Layers.IgnoreRaycast; // It is too thin to hide anybody.
        plunger.Add(new BoxCollider { Center = Vector3.UnitY * PlungerSize.Y / 2, Size = PlungerSize, Surface = "Wood" });
        root.AimedAt(AimSize, Vector3.UnitY * AimSize.Y / 2).Add(new Handle(item) { IncludeChildren = true });
        root.Add(new Glint(item._socks[0].LocalPosition - Vector3.UnitY * 0.2f, static () => true));
    }

    private static SceneObject Dress(SceneObject thing, string part)
    {
        thing.Wearing(part, ModelKey).Require<MeshRenderer>().Reach = SeenFrom;
        return thing;
    }

    private sealed class Handle(OddSock sock) : UsableObject
    {
        public override void Interact()
        {
            InvokeInteractEvent();
            PlayHere("event:/Hands/Take");
            sock._count.Take(sock);
        }

        public override void UpdateHud() => Offer(SpecialButtonStates.TakeItem);
    }
}
