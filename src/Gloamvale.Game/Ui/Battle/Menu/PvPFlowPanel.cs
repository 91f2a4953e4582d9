using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>The three steps to a new battle, in the place of the list.</summary>
public sealed class PvPFlowPanel
{
    private const int MostOptions = 4;

    /// <summary>Of more places than these some have names that need a second line, and then all pictures leave room for it.</summary>
    private const int MostWide = 2;

    private readonly Element _page;
    private readonly Label _title;
    private readonly List<OptionCard> _cards = [];
    private readonly Element _private;
    private readonly Toggle _withPassword;
    private readonly Button _next;

    public PvPFlowPanel(Element parent, Wiring wire)
    {
        _page = parent.Add("NewBattleSteps").Filling().LaidOut(new Column(24)).Hidden();
        _title = _page.AddHeading().With(title => title.FontSize = 46);
        var options = _page.Add("Options").LaidOut(new Row(20, Stretches: true)).Growing();
        for (var index = 0; index < MostOptions; index++)
        {
            var (card, picked) = (new OptionCard(options), index);
            _cards.Add(card);
            wire(card.Button, () => OptionPressed?.Invoke(picked));
        }

        _private = _page.AddRow(20);
        _private.AddIcon(Icons.Lock, 44, SkinColors.Lilac);
        _private.AddText("PvP/WITH_PASSWORD");
        _withPassword = _private.AddToggle("WithPassword");
        _withPassword.Changed += isOn => PasswordChanged?.Invoke(isOn);

        var buttons = _page.AddRow(24);
        var back = buttons.AddButton("FlowBack", "PvP/BACK", ButtonKind.Secondary, Icons.Left);
        back.AddCornerKeyCap(Key.PadEast);
        _next = buttons.AddButton("FlowNext", "PvP/NEXT", icon: Icons.Check);
        wire(back, () => BackPressed?.Invoke());
        wire(_next, () => NextPressed?.Invoke());
    }

    public event Action<int>? OptionPressed;

    public event Action<bool>? PasswordChanged;

    public event Action? BackPressed;

    /// <summary>At the last step it means that the battle shall be made.</summary>
    public event Action? NextPressed;

    /// <summary>The card that is picked at this step.</summary>
    public Button Picked => _cards.Find(card => card.Button is { Shown: true, IsChosen: true })!.Button;

    public void Hide() => _page.Shown = false;

    public void Show(PvPNewBattleFlow flow, PvPMenuTexts texts)
    {
        var isLast = flow.Step == PvPNewBattleStep.Size;
        (_page.Shown, _title.Text) = (true, texts.FlowTitle(flow));
        (_next.Caption!.Term, _private.Shown) = (isLast ? "PvP/CREATE" : "PvP/NEXT", isLast);
        _withPassword.SetSilently(flow.WithPassword);
        foreach (var (index, card) in _cards.Index())
        {
            card.Button.Shown = index < flow.OptionCount;
            if (!card.Button.Shown)
                continue;

            var option = flow.Step switch
            {
                PvPNewBattleStep.Mode => texts.ModeOption(index + 1, flow.ModeAt(index)),
                PvPNewBattleStep.Scene => texts.MapOption(index + 1, flow.MapAt(index)),
                _ => texts.SizeOption(flow.SizeAt(index)),
            };
            card.Show(option, PictureOf(flow, index), index == flow.Picked);
            card.LinesOfName = flow.Step == PvPNewBattleStep.Scene && flow.OptionCount > MostWide ? 2 : 1;
        }
    }

    private Artwork PictureOf(PvPNewBattleFlow flow, int index) => flow.Step switch
    {
        PvPNewBattleStep.Mode => BattleArt.Of(flow.ModeAt(index)),
        PvPNewBattleStep.Scene => new PictureArtwork(_page.Runtime.Content.Require<Picture>(BattleArt.KeyOf(flow.MapAt(index)))),
        _ => BattleArt.Teams(flow.SizeAt(index)),
    };

    private sealed class OptionCard
    {
        private const float NameSize = 34;

        private readonly Element _chosenMark;
        private readonly Image _picture;
        private readonly Label _name;
        private readonly Label _line1;
        private readonly Label _line2;

        public OptionCard(Element row)
        {
            Button = row.AddOptionCard("Option").Growing();
            Button.LaidOut(new Column(12) { Alignment = Anchor.Top });
            _chosenMark = Button.AddImage("Chosen", SkinArt.ChosenFrame).Filling();
            _picture = Button.AddWell("Frame").Padded(5).Growing().AddImage("Picture").Filling(5);
            _picture.KeepsAspect = true;
            _name = Button.AddStyled("Name", null, SkinText.Strong, NameSize, SkinColors.Amber);
            _line1 = Button.AddNote().Colored(SkinColors.Cream);
            _line2 = Button.AddNote();
        }

        public Button Button { get; }

        public int LinesOfName
        {
            set => _name.MinSize = new Vector2(0, value * NameSize * _name.Style.LineHeight);
        }

        public void Show(PvPFlowOption option, Artwork picture, bool isPicked)
        {
            (Button.IsChosen, _chosenMark.Shown) = (isPicked, isPicked);
            (_picture.Artwork, _picture.IsCropped) = (picture, picture is PictureArtwork);
            _name.Text = option.Number.Length > 0 ? $"{option.Number}. {option.Name}" : option.Name;
            (_line1.Text, _line2.Text) = (option.Line1, option.Line2);
            (_line1.Shown, _line2.Shown) = (option.Line1.Length > 0, option.Line2.Length > 0);
        }
    }
}
