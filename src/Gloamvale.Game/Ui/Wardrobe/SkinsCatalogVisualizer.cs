using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>Who stands on the drum. The back one is seen only while it turns.</summary>
public readonly record struct DrumSkins(Skins.Skin Left, Skins.Skin Middle, Skins.Skin Right);

/// <summary>A drum on which three men stand. Its turns wait for each other, and are faster the more of them wait.</summary>
[Template]
public sealed class SkinsCatalogVisualizer : View, IUpdate
{
    private const float DrumAnimSpeed = 1;
    private const float SpinDegreesPerSecond = 85;
    private const int Right = 0, Front = 1, Left = 2, Back = 3;

    // The camera looks along -Z, so +X is on its left. In the order in which they follow each other.
    private static readonly (Vector3 Position, float Scale)[] Places =
        [(new(-1.5f, 0, -0.8f), 0.7f), (new(0, 0, 0.3f), 1), (new(1.5f, 0, -0.8f), 0.7f), (new(0, 0, -2), 0.5f)];

    private readonly List<SkinCatalogNeighbour> _slots = [];
    private readonly Queue<(DrumSkins Skins, int Direction)> _steps = new();
    private bool _isTurning;
    private int _spin;

    public Camera Camera { get; private set; } = null!;

    /// <param name="direction">1 brings the left one to the front and -1 the right one; 0 changes them without a turn.</param>
    public void ScrollSkinsDrum(DrumSkins skins, int direction)
    {
        if (direction == 0)
            _steps.Clear();
        _steps.Enqueue((skins, direction));
        if (!_isTurning)
            TurnAll(Token).Forget(Log);
    }

    /// <summary>The front one turns for as long as this isn't 0.</summary>
    public void SetRotate(int direction) => _spin = direction;

    public void Update()
    {
        if (_spin != 0)
            _slots[Front].Root.LocalAngles += Vector3.UnitY * _spin * SpinDegreesPerSecond * Clock.UnscaledDelta;
    }

    public override void OnPush()
    {
        _steps.Clear();
        (_spin, _isTurning) = (0, false);
        _slots.ForEach(slot => slot.OnPush());
        base.OnPush();
    }

    protected override void OnAttach()
    {
        foreach (var (position, scale) in Places)
        {
            var place = Object.AddChild("Slot", position);
            place.LocalScale = new Vector3(scale);
            _slots.Add(place.Add<SkinCatalogNeighbour>());
        }
        Camera = SkinStage.AddCamera(Object, height: 3);
    }

    private async Task TurnAll(CancellationToken token)
    {
        _isTurning = true;
        while (!token.IsCancellationRequested && _steps.Count > 0)
        {
            var seconds = DrumAnimSpeed / (_steps.Count + 1);
            var (skins, direction) = _steps.Dequeue();

            // A model that is missing leaves its slot empty, and the drum turns on.
            await Log.GuardAsync(() => Turn(skins, direction, seconds, token));
        }

        if (!token.IsCancellationRequested)
            _isTurning = false;
    }

    private async Task Turn(DrumSkins skins, int direction, float seconds, CancellationToken token)
    {
        if (direction != 0)
        {
            await _slots[Back].SetSkin(direction > 0 ? skins.Left : skins.Right, isFrontNeighbour: false);
            token.ThrowIfCancellationRequested();
            if (direction > 0)
                Reorder(from: 0, to: Back);
            else
                Reorder(from: Back, to: 0);

            var turn = Runtime.Tweens.Sequence(this);
            foreach (var (slot, (position, scale)) in _slots.Zip(Places))
                _ = turn.At(0, slot.Object.MoveLocalTo(position, seconds)).At(0, slot.Object.ScaleTo(scale, seconds));
            await turn.Unscaled();
            token.ThrowIfCancellationRequested();
        }

        await _slots[Right].SetSkin(skins.Right, isFrontNeighbour: false);
        await _slots[Left].SetSkin(skins.Left, isFrontNeighbour: false);
        await _slots[Front].SetSkin(skins.Middle, isFrontNeighbour: true);
        _slots[Back].PushSkin();
    }

    private void Reorder(int from, int to)
    {
        var slot = _slots[from];
        _slots.RemoveAt(from);
        _slots.Insert(to, slot);
    }
}
