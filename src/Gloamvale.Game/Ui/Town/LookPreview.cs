using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>The chosen look, large, before it is bought or put up. What is up can be seen in the town itself.</summary>
public sealed class LookPreview : Element, ILateUpdate
{
    private static readonly Vector2 PhotoSize = new(640, 480);

    private TownPhoto _photo = null!;
    private string? _shown;

    public void LateUpdate()
    {
        var look = Runtime.Interface.Focused?.Object.GetInParents<ElementProductView>();
        var sprite = look is { IsWorn: false } ? look.Sprite : null;
        if (sprite == _shown)
            return;

        _shown = sprite;
        _photo.Shown = sprite is not null;
        if (sprite is not null)
            _photo.Show(sprite);
        else
            _photo.Clear();
    }

    protected override void OnAttach() => _photo = this.Add<TownPhoto>("Photo").Filling().Turned(1.5f).Hidden().With(_ => this.Sized(PhotoSize.X, PhotoSize.Y));

    protected override void OnDisable()
    {
        _photo.Clear();
        (_shown, _photo.Shown) = (null, false);
    }
}
