using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.People.Markers;

/// <summary>A sign that bobs beside its target, and slowly turns the way the player looks.</summary>
[Template(Key)]
public sealed class Hint : View, IUpdate
{
    public const string Key = "Level3Hint";

    /// <summary>A target with a child of this name is marked from there.</summary>
    public const string Anchor = "MarkerPoint";

    public const float DistanceFromTargetToSide = 1.7f;

    private const float RotateSpeed = 60;

    private SceneObject _attentionIcon = null!;
    private SpriteRenderer _customIcon = null!;
    private WorldText _infoText = null!;
    private HintSettings? _settings;
    private SceneObject? _anchor;
    private PlayerControllerNew? _player;

    public void Show(HintSettings settings, PlayerControllerNew player)
    {
        (_settings, _player, _anchor) = (settings, player, settings.Target.Find(Anchor) ?? settings.Target);
        (_customIcon.Object.IsActive, _customIcon.Material.Picture) = (settings.CutomSprite is not null, settings.CutomSprite);
        settings.OutlineTogglerBacklight?.OutlineOn();
        _infoText.Object.IsActive = settings.HintType != HintType.AttentionIcon;
        Object.Rotation = player.Object.Rotation;
        _infoText.Term = settings.InfoTextLocalizationKey is [_, ..] term ? term : null;
        Update();
    }

    public void Hide()
    {
        _settings?.OutlineTogglerBacklight.OrNull()?.OutlineOff();
        (_settings, _player, _anchor) = (null, null, null);
        Push();
    }

    public void Update()
    {
        if (_settings is null || _player is null || _anchor.IsMissing())
            return;

        // Hidden during films and mini-games, which have cameras of their own.
        _attentionIcon.IsActive = _settings.HintType != HintType.InfoText && Runtime.Drawing.ScreenCamera == _player.MainCamera;
        Object.Position = _anchor.Position + DistanceFromTargetToSide * _settings.HintAxis switch
        {
            HintAxis.Top => Vector3.UnitY,
            HintAxis.Down => -Vector3.UnitY,
            HintAxis.Left => -Vector3.UnitX,
            _ => Vector3.UnitX,
        };
        Object.Rotation = Rotations.Towards(Object.Rotation, _player.Object.Rotation, RotateSpeed * Clock.Delta);
        _attentionIcon.LocalPosition = Vector3.UnitY * (0.05f * MathF.Sin((float)Clock.Time * 3.5f));
    }

    protected override void OnAttach()
    {
        // An exclamation mark that is round, so that it reads from every side.
        var ink = new Material(Shading.Outline);
        ink.Set("_OutlineColor", SkinColors.Ink);
        ink.Set("_OutlineWidth", 7f);
        var amber = new Material(SkinColors.Amber, Shading.Unlit);
        Vector2[] stroke = [new(0, 0.3f), new(0.05f, 0.285f), new(0.075f, 0.24f), new(0.035f, -0.04f), new(0.02f, -0.06f), new(0, -0.065f)];
        _attentionIcon = Object.AddChild("AttentionIcon");
        _attentionIcon.Add(new MeshRenderer(Shapes.Lathe(stroke), amber, ink));
        _attentionIcon.AddChild("Dot", new Vector3(0, -0.16f, 0)).Add(new MeshRenderer(Shapes.Sphere(0.052f), amber, ink));
        _customIcon = Object.AddChild("CustomIcon", new Vector3(0, 0.65f, 0))
            .Add(new SpriteRenderer(new Material(Shading.Unlit) { Blend = Blend.Alpha }) { Size = new Vector2(0.5f) });
        _infoText = Object.AddChild("InfoText", new Vector3(0, -0.42f, 0))
            .Add(new WorldText { Style = SkinText.Outlined, Tint = SkinColors.Cream, FontSize = 0.2f });
    }
}
