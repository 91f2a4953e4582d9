using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>Names the first of some keys that belongs to the device in use.</summary>
public sealed class KeyCap : Image, ILateUpdate
{
    private static readonly Artwork LeftButton = MouseWith("M12 2.5V11.5H5V9.5A7 7 0 0 1 12 2.5Z");
    private static readonly Artwork RightButton = MouseWith("M12 2.5V11.5H19V9.5A7 7 0 0 0 12 2.5Z");

    /// <summary>As it stands on the pad: the word would read like the way back.</summary>
    private static readonly Artwork PadBack = Icons.Sign("M3.5 4.5H15V13H3.5ZM9 16.5V19.5H20.5V11H18.5", width: 2.4f);

    private Label _name = null!;
    private Image _picture = null!;
    private Key? _shown;

    public Func<IReadOnlyList<Key>> Keys { get; set; } = () => [];

    // After all that may change what its button does in this frame.
    public void LateUpdate()
    {
        var key = KeyInUse();
        if (key == _shown)
            return;

        _shown = key;
        (Opacity, IgnoresLayout) = (key == Key.None ? 0 : 1, key == Key.None);
        _picture.Shown = key is Key.MouseLeft or Key.MouseRight or Key.PadBack;
        (_picture.Artwork, _picture.Color) = key switch
        {
            Key.PadBack => (PadBack, SkinColors.Lilac),
            Key.MouseLeft => (LeftButton, Color.White),
            _ => (RightButton, Color.White),
        };
        (_name.Shown, _name.Text) = (!_picture.Shown, key == Key.None ? "" : NameOf(key));

        // As the texts call it, and as it stands on the player's keyboard.
        if (key == Key.Space)
            _name.Term = "KEY_SPACE";
    }

    protected override void OnAttach()
    {
        (Artwork, MinSize) = (SkinArt.Well, new Vector2(40));
        this.LaidOut(new Row()).Padded(new Insets(9, 3));
        _name = this.AddStyled("Key", null, SkinText.Strong, SkinText.SmallestSize, SkinColors.Lilac).With(name => name.Wraps = false);
        _picture = this.AddIcon(LeftButton, 42, Color.White).Hidden();
    }

    private string NameOf(Key key) => key switch
    {
        >= Key.A and <= Key.Z => Runtime.Desktop.LabelOf(key),
        >= Key.Digit1 and <= Key.Digit9 => $"{key - Key.Digit1 + 1}",
        Key.Escape => "Esc",
        Key.Return => "Enter",
        Key.LeftCtrl or Key.RightCtrl => "Ctrl",
        Key.PadSouth => "A",
        Key.PadEast => "B",
        Key.PadWest => "X",
        Key.PadNorth => "Y",
        Key.PadLeftShoulder => "LB",
        Key.PadRightShoulder => "RB",
        Key.PadLeftStick => "LS",
        Key.PadRightStick => "RS",
        Key.PadLeftTrigger => "LT",
        Key.PadRightTrigger => "RT",
        Key.PadUp or Key.Up => "↑",
        Key.PadDown or Key.Down => "↓",
        Key.PadLeft or Key.Left => "←",
        Key.PadRight or Key.Right => "→",
        _ => key.ToString().Replace("Pad", ""),
    };

    /// <summary>In two colours: at this size a filled half looks like the other.</summary>
    private static Artwork MouseWith(string button) => Icons.Painted(
        ("M12 2.5A7 7 0 0 1 19 9.5V14.5A7 7 0 0 1 5 14.5V9.5A7 7 0 0 1 12 2.5Z", SkinColors.Cream), (button, SkinColors.Ember));

    private Key KeyInUse()
    {
        var (keys, isPad) = (Keys(), Runtime.Input.LastDevice == InputDevice.Pad);
        for (var i = 0; i < keys.Count; i++)
        {
            if (keys[i] >= Key.PadSouth == isPad)
                return keys[i];
        }
        return Key.None;
    }
}

public static class KeyCaps
{
    public static KeyCap AddKeyCap(this Element parent, params Key[] keys) =>
        parent.Add<KeyCap>("KeyCap").With(cap => cap.Keys = () => keys);

    /// <summary>In a corner of a button, for keys that press it without the focus.</summary>
    public static KeyCap AddCornerKeyCap(this Button button, params Key[] keys) =>
        button.Add("KeyToIt").At(Anchor.TopLeft, -8, -18).LaidOut(new Row()).AddKeyCap(keys);

    /// <summary>A button over the game itself: it is pressed by its keys, names the one to use, and never takes the focus.</summary>
    public static Button AddHudButton(this Element parent, string name, params Key[] keys)
    {
        var button = parent.AddControl<Button>(name, SkinArt.HudPlate, growth: 0.12f).LaidOut(new Row(12)).Padded(new Insets(16, 12));
        (button.Keys, button.Focusable, button.Colors) = (keys, false, button.Colors with { Normal = Color.White, Disabled = Color.White });
        button.AddKeyCap().Keys = () => button.Keys;
        return button;
    }
}
