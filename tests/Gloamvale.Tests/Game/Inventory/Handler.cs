using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Inventory;

/// <summary>The real player on a floor, with things to take, and the buttons of his hands.</summary>
internal sealed class Handler(TestGame game, Action<Scene>? build = null)
{
    public Walker Walker { get; } = Walker.OnAFloor(game, build);

    public PlayerControllerNew Player => Walker.Player;

    public PlayerInteractSystem Hands { get; } = game.Get<PlayerInteractSystem>();

    public ItemsReferencesMediator References { get; } = game.Get<ItemsReferencesMediator>();

    public InputSystem Buttons { get; } = game.Get<InputSystem>();

    public BackpackItem? Held => Hands.ItemInHands?.Get<BackpackItem>();

    /// <summary>The views that are switched on.</summary>
    public List<BackpackItem> Shown => game.Runtime.Scenes.Active.GetAll<BackpackItem>();

    public BackpackItem LayOut(ItemType kind, float x = 0, float z = 1.3f)
    {
        var view = game.Test.Await(game.Get<ViewPool>().PopAsync<BackpackItem>(kind.ToString(), new(x, 0.35f, z), Quaternion.Identity))!;
        game.Test.Await(game.Get<BackpackItemUtils>().InitializeBackpackItem(view));
        return view;
    }

    public WorldItem LayOutBox()
    {
        var box = game.Runtime.CreateObject("Box");
        box.Position = new Vector3(-1, 0.3f, 1.3f);
        var item = game.Runtime.Scenes.Active.Container.Create<WorldItem>();
        box.MakeTakeable(Bounds.Around(default, new Vector3(0.4f)), item: item);
        game.Runtime.Scenes.Active.Container.InjectTree(box);
        return item;
    }

    public void LookAt(SceneObject thing)
    {
        game.Test.Run(1.1f);
        var angles = Rotations.ToAngles(Rotations.Looking(thing.Require<Collider>().Bounds.Center - Player.MainCamera.Object.Position));
        ((IPlaceable)Player).Place(Walker.Position, angles.Y, angles.X);
        game.Test.Run(0.25f);
    }

    public void LookAhead() => Walker.Place(Walker.Position);

    public void Take(Component thing)
    {
        LookAt(thing.Object);
        Buttons.OnInteractInvoke();
    }

    public void TakeOut(string cell)
    {
        game.Test.Await(Hands.SwapToItem(game.At(cell), hideIfSame: false));
        game.Test.Run(0.8f);
    }

    public void Throw(float charge)
    {
        Buttons.OnThrowStartInvoke();
        game.Test.Run(charge);
        Buttons.OnThrowEndInvoke();
    }
}
