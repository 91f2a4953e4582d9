/*
 * Keeps a row of pooled segments in the order they were added. Init has to come first, as it
 * supplies the pool and gives back the segments of an earlier use. AddHealthFrameViews then adds
 * one lit segment per call, and UpdateHealthFrameViews recolours one by its index.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Views;

/// <summary>A row of segments, each lit or not.</summary>
[Template]
public sealed class PlayerSpaceShipHealthBarView : View
{
    private readonly List<PlayerSpaceShipHealthFrameView> _healthFrames = [];
    private ViewPool _viewPool = null!;

    public void Init(ViewPool viewPool)
    {
        _viewPool = viewPool;
        _healthFrames.ForEach(frame => frame.Push());
        _healthFrames.Clear();
    }

    public async Task AddHealthFrameViews()
    {
        var frame = (await _viewPool.PopAsync<PlayerSpaceShipHealthFrameView>(nameof(PlayerSpaceShipHealthFrameView), Object))!;
        frame.UpdateView(true);
        // The segment joins the list only after the pool has delivered it, so its index can be
        // used once the task is complete.
        _healthFrames.Add(frame);
    }

    /// <summary>
    /// The index starts at 0, and one outside the segments added so far throws.
    /// </summary>
    public void UpdateHealthFrameViews(int index, bool active) => _healthFrames[index].UpdateView(active);

    protected override void OnAttach() => Object.Add<Element>().LaidOut(new Row(8));
}

[Template]
public sealed class PlayerSpaceShipHealthFrameView : View
{
    private Image _image = null!;

    public void UpdateView(bool active) => _image.Color = active ? SkinColors.Amber : SkinColors.Violet;

    protected override void OnAttach() => _image = Object.Add(new Image { Artwork = SkinArt.Bar }).Sized(56, 40);
}
