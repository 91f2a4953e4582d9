using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Items;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>Makes the views of kinds that differ only in their values.</summary>
public interface IItemViews
{
    /// <param name="item">Has its model, collider, body and <see cref="WorldItem"/> already.</param>
    BackpackItem Make(ItemType kind, SceneObject item);
}

/// <summary>The template of every kind, under the kind's name, as its <see cref="KindAttribute"/> has it.</summary>
public sealed class ItemTemplates : ITemplateSet
{
    internal static IEnumerable<ItemType> Kinds => Enum.GetValues<ItemType>().Where(ItemFactory.Knows);

    public static string ModelOf(ItemType kind) => $"Models/Items/{kind}";

    public void AddTo(ContentCatalog content)
    {
        foreach (var kind in Kinds)
            content.AddTemplate(kind.ToString(), root => Build(root, kind, ModelOf(kind)));
    }

    internal static void Build(SceneObject root, ItemType kind, string modelKey) => Build(root, ItemFactory.RowOf(kind), modelKey);

    private static void Build(SceneObject root, KindAttribute kind, string modelKey)
    {
        // The hands use an object's first interactable, so a view that has its own way of being used comes before the world item.
        // Any other comes after it: what an apple hits must be stunned before the apple has burst.
        if (kind.View?.IsAssignableTo(typeof(IInteractable)) == true)
            AddView(root, kind);
        var inTheFist = PoseOf(kind.Grip);
        var item = root.AddTakeable(root.Runtime.Content.Require<Model>(modelKey), inTheFist is null ? null : ItemSize.Pistol);
        if (inTheFist is not null)
            item.Pose = inTheFist;
        if (root.Get<BackpackItem>() is null)
            AddView(root, kind);
        if (kind.Glints)
            root.Add(new Glint(item.Shape.Center, () => IsOffered(root.Require<BackpackItem>())));
    }

    private static bool IsOffered(BackpackItem item) =>
        !item.IsInHands && item.WorldItem is { Enabled: true, IsTakeAllowed: true } && item.Object.Require<Collider>().Enabled;

    private static void AddView(SceneObject root, KindAttribute kind)
    {
        var view = kind.View is null ? new BackpackItem() : Make(kind.View, root) switch
        {
            IItemViews family => family.Make(kind.Type, root),
            var own => (BackpackItem)own,
        };
        view.ItemType = kind.Type;
        root.Add(view);
    }

    private static object Make(Type type, SceneObject root) =>
        Activator.CreateInstance(type, type.GetConstructor([typeof(SceneObject)]) is null ? [] : [root])!;

    private static HoldPose? PoseOf(Grip grip) => grip switch
    {
        Grip.Aimed => HoldPose.Aimed,
        Grip.Pointed => HoldPose.Pointed,
        Grip.Shown => HoldPose.Shown,
        Grip.ByTheHandle => HoldPose.ByTheHandle,
        Grip.Swung => HoldPose.ByTheHandle.Twisted(-50),
        _ => null,
    };
}
