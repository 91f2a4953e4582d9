/*
 * Builds one selectable tile for a mini-game and draws its chosen and unchosen looks. The
 * constructor adds a holder to the given parent and puts the button, emblem and name inside it.
 * The owner of the tiles calls SetSelected on them, and reads MiniGameType and DescriptionKey from
 * the chosen one.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.MiniGames;

public sealed class MiniGameCard
{
    /// <summary>
    /// The 250 by 330 card grows to 300 by 396 when chosen.
    /// </summary>
    private const float SelectedScale = 1.2f;

    // The button has its own growth under the pointer, so the selection scales what holds it.
    private readonly Element _holder;
    private readonly Image _emblem;
    private readonly Label _name;

    public MiniGameCard(Element parent, MiniGameType type, string nameTerm, string descriptionKey, Artwork emblem)
    {
        (MiniGameType, DescriptionKey) = (type, descriptionKey);
        _holder = parent.Add("Card").Sized(250, 330);
        Button = _holder.AddOptionCard(type.ToString()).Filling().LaidOut(new Column(12)).Padded(new Insets(14, 20));
        _emblem = Button.AddIcon(emblem, 190, Color.White);
        _name = Button.AddHudText(nameTerm).Sized(220, 84).With(label => label.FontSize = 32);
    }

    public MiniGameType MiniGameType { get; }

    public string DescriptionKey { get; }

    public Button Button { get; }

    public void SetSelected(bool isSelected, bool instant)
    {
        Button.IsChosen = isSelected;
        (_name.Color, _emblem.Opacity) = isSelected ? (SkinColors.Amber, 1) : (SkinColors.Lilac, 0.75f);
        // An earlier scaling may still be running, and two at once would pull the holder to
        // different sizes.
        _holder.Runtime.Tweens.StopFor(_holder.Object);
        _holder.Object.ScaleTo(isSelected ? SelectedScale : 1, instant ? 0 : 0.2f).Unscaled();
    }
}
