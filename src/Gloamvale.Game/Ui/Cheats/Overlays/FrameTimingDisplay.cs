/*
 * Prints the last frame's CPU and GPU times, and requests timing from the renderer only while
 * enabled.
 */
namespace Gloamvale.Game.Ui.Cheats.Overlays;

public sealed class FrameTimingDisplay() : FigureOverlay(new Color(1, 0, 0)), IUpdate
{
    public override void SetCornerPosition(Corner corner)
    {
        // None has a place of its own here, and Center leaves the label where it was.
        if (corner == Corner.None)
            Label.At(new Vector2(0.5f, 0.1f));
        else if (corner != Corner.Center)
            base.SetCornerPosition(corner);
    }

    public void Update()
    {
        // Without a measurement both figures read -1.00.
        var (cpu, gpu) = Runtime.Drawing.LastTiming ?? new FrameTiming(-1, -1);
        Label.Text = $"CPU: {cpu:0.00}, GPU: {gpu:0.00}";
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        SetCornerPosition(Corner.UpLeft);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Runtime.Drawing.WantsTiming = true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Runtime.Drawing.WantsTiming = false;
    }
}
