/*
 * Registers the templates of the things that errands spawn, and dresses objects in the props of
 * one shared model. Dress is the common step, used by the bandstand and the films too. Plain props
 * need only that and a View. Things to be carried go through AddStray, which makes them takeable,
 * saved and known to quests, and the crate gets a lock that opens its cover.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town.Errands;

/// <summary>The things of art/errands.py, and the templates of those that quests spawn.</summary>
public sealed class ErrandProps : ITemplateSet
{
    public const string ModelKey = "Models/Level1/Errands";
    private const float SeenFrom = 26;

    // Held low, so that the player sees where to put the thing.
    private static readonly Vector3 Low = new(0, -0.08f, 0);

    /// <summary>
    /// At most 14 a second for 3 seconds, or 42 particles, are alive at once, which stays within
    /// the limit of 48. Raise the limit along with the rate or lifetime.
    /// </summary>
    private static readonly ParticleStyle Steam = new()
    {
        Rate = 14,
        MostParticles = 48,
        Area = new Vector3(3.5f, 0, 6),
        Lifetime = (2, 3),
        Speed = (0.1f, 0.3f),
        Size = (0.4f, 0.7f),
        Growth = 3,
        Pull = new Vector3(0, 0.7f, 0),
        StartColor = Color.Hex(0xFFE9D8, 0.45f),
        FadeIn = 0.2f,
    };

    /// <summary>
    /// Keeps the lifetime of Steam, so 5 a second for up to 3 seconds makes 15, within the limit of
    /// 16. It copies Steam when the class is initialised and must stay below it.
    /// </summary>
    private static readonly ParticleStyle Suds = Steam with
    {
        Rate = 5,
        MostParticles = 16,
        Area = new Vector3(0.6f, 0, 0.6f),
        Size = (0.06f, 0.14f),
        Growth = 1,
        Pull = new Vector3(0, 0.3f, 0),
        StartColor = Color.Hex(0xDDF3FF, 0.8f),
    };

    /// <summary>The object itself shows the prop, whose front is +Z.</summary>
    public static SceneObject Dress(SceneObject thing, string prop, float reach = SeenFrom)
    {
        var looks = thing.Wearing(prop, ModelKey).Require<MeshRenderer>();
        (looks.Reach, looks.CastsShadow) = (reach, true);
        // Returns the object it was given, not the renderer, so that calls can be chained.
        return thing;
    }

    public void AddTo(ContentCatalog content)
    {
        // The template key is the name of the type, as in "HayBale". Errand.Fetch looks for the
        // thing by the same text.
        AddStray(content, QuestObjectType.HayBale, "HayBale");
        AddStray(content, QuestObjectType.AgathaCat, "Kitten");
        AddStray(content, QuestObjectType.BrancyConsole, "Console");
        AddStray(content, QuestObjectType.BrancyVrHeadSet, "Headset");
        AddStray(content, QuestObjectType.BrancyTv, "Television");
        // These are for show and can't be carried. The prefix keeps ErrandsConsole apart from the
        // stray BrancyConsole, though both wear the prop Console.
        foreach (var prop in new[] { "Console", "Headset", "Television", "Stake", "TapeRecorder", "Party" })
            content.AddTemplate($"Errands{prop}", root => Dress(root, prop).Add<View>());

        content.AddTemplate("ErrandsBankBox", root => Dress(root, "BankBox").Boxed(margin: 0).Add<View>());
        content.AddTemplate("ErrandsTub", root => Dress(root, "Tub").Add<View>().Object.AddParticles(Suds, Vector3.UnitY * 0.3f));
        content.AddTemplate("ErrandsSteam", root => root.Add<View>().Object.AddParticles(Steam, Vector3.UnitY * 0.4f));
        content.AddTemplate("ErrandsFuseBox", root => Dress(root, "FuseBox").Add<View>().Object
            .AimedAt(new Vector3(0.7f, 0.8f, 0.4f), Vector3.UnitY * 1.25f).AddButtonFlow());
        content.AddTemplate("ErrandsCrate", BuildCrate);
    }

    private static void AddStray(ContentCatalog content, QuestObjectType type, string prop) => content.AddTemplate($"{type}", root =>
    {
        var model = root.AddChild("Model");
        var mesh = Dress(model, prop).Require<MeshRenderer>().Mesh;

        // A body turns about its origin.
        var middle = mesh.Bounds.Center;
        // Puts the middle of the mesh on the root's origin: a centre at (0, 0.3, 0) moves the
        // model to (0, -0.3, 0). The shape and the hold pose below rest on the same shift, so the
        // three must change together.
        model.LocalPosition = -middle;
        // Centred on the origin: a size of (0.6, 0.4, 0.8) reaches from (-0.3, -0.2, -0.4) to
        // (0.3, 0.2, 0.4).
        var shape = new Bounds(-mesh.Bounds.Size / 2, mesh.Bounds.Size / 2);
        // Only the kitten brings an item class of its own, which mews and draws the neighbour.
        var item = root.MakeTakeable(shape, ItemSize.Middle, type == QuestObjectType.AgathaCat ? new AgathaWorldItem() : null);
        var pose = HoldPose.BetweenTheHands([.. mesh.Vertices.Select(vertex => vertex.Position - middle)]);
        item.Pose = pose with { ItemPos = pose.ItemPos + Low };
        root.Add(new QuestObject(type));
        root.Add(new WorldItemSaver($"{type}"));
        // Stray relies on the WorldItem and Body of this same object, to enable it when popped and
        // to stop it when it goes back.
        root.Add<Stray>();
    });

    private static void BuildCrate(SceneObject root)
    {
        Dress(root, "Pallet").Add<View>();
        // The cover is a child, so it turns alone while the pallet stays. Its origin is the hinge,
        // which is why it sits off centre at -0.42.
        var cover = Dress(root.AddChild("Cover", new Vector3(0, 0.1f, -0.42f)), "CrabCrate").Boxed();
        // The key is used up. The cover swings 95 degrees in one second, after a pause of 0.6.
        cover.Add(new LockKey
        {
            KeyType = ItemType.CrabKey,
            ConsumeKey = true,
            HidesOpenedLock = false,
            MinOpenAngle = 0,
            LockedMessageKey = "LOCK_NEEDS_CRAB_KEY",
        }).OnLockOpen += () => cover.RotateLocalTo(new Vector3(-95, 0, 0), 1).Eased(Ease.OutBounce).Delayed(0.6f);
    }
}
