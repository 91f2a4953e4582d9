using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A live picture of a dressed character. The stage behind it runs only while the picture is on the screen.</summary>
[Template]
public sealed class NeighborSkinRenderedTexture : ElementView, IUpdate
{
    private static readonly Vector2 Size = new(370, 470);

    private Picture _picture = null!;
    private NeighborSkinRenderer? _renderer;

    /// <summary>It goes back to the pool with this view.</summary>
    public void Show(NeighborSkinRenderer renderer)
    {
        (_renderer, renderer.Camera.Target) = (renderer, _picture);
        renderer.Pushed += _ => _renderer = null;
        renderer.Object.IsActive = false;
    }

    public void Update() => _renderer?.Object.IsActive = Root.IsVisible();

    public override void OnPush()
    {
        _renderer?.Push();
        _picture.Release();
        base.OnPush();
    }

    protected override void OnDisable() => _renderer?.Object.IsActive = false;

    protected override void Build(Element root)
    {
        (root.Size, _picture) = (Size, Picture.ForCamera((int)Size.X, (int)Size.Y));
        root.AddImage("Picture", new PictureArtwork(_picture)).Filling();
    }
}

/// <summary>The stage, out of sight, on which a costume of the shop is filmed.</summary>
[Template]
public sealed class NeighborSkinRenderer : SkinCatalogNeighbour
{
    public Camera Camera { get; private set; } = null!;

    public async Task SetSkin(Skin skin)
    {
        await InitSkin(skin);
        SetDesaturatedShader(0);
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        Camera = SkinStage.AddCamera(Object);
        Root.LocalRotation = Rotations.FromAngles(0, 18);
    }
}
