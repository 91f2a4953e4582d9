using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>On the left the player and his weapons, on the right the battles, and in their place whatever he is choosing.</summary>
[WindowTemplate(WindowType.PvPBattle, WindowAttribute.Modal)]
public sealed class PvPBattleWindowView : ViewUi<PvPBattleWindow>, IUpdate
{
    private static readonly Key[] BackKeys = [Key.PadEast];

    [Inject] private readonly ViewPool _viewPool = null!;

    private PvPNewBattleStep _step;
    private Element _pages = null!;
    private Button _close = null!;
    private Control? _pickerOpener;

    public event Action? ClosePressed;

    public PvPNeighbourPanel Neighbour { get; private set; } = null!;

    public PvPBattleListPanel List { get; private set; } = null!;

    public PvPFlowPanel Flow { get; private set; } = null!;

    public PvPWeaponPicker Picker { get; private set; } = null!;

    /// <summary>What the neighbour holds while the player looks at no other weapon.</summary>
    public PvPWeaponId Held { get; set; }

    /// <summary>One line for all that the player waits for, and for all that can go wrong.</summary>
    public string Status
    {
        set => List.Status.Text = value;
    }

    /// <summary>While the player waits he can only close the window, and not by Enter, which he may have pressed twice.</summary>
    public bool IsBusy
    {
        set => _pages.Interactable = Neighbour.Interactable = _close.Focusable = !value;
    }

    public void Update()
    {
        List.Code.Update();
        Neighbour.Hold(Picker.Regarded ?? Held);
    }

    public void ShowFlow(PvPNewBattleFlow flow, PvPMenuTexts texts)
    {
        var isOpen = flow.Step != PvPNewBattleStep.Closed;
        List.Shown = !isOpen;
        if (isOpen)
            Flow.Show(flow, texts);
        else
            Flow.Hide();

        if (flow.Step != _step)
            Runtime.Interface.Focused = isOpen ? Flow.Picked : List.NewBattle;
        _step = flow.Step;
    }

    public void OpenPicker(IEnumerable<PvPLoadoutCell> choice, PvPMenuTexts texts)
    {
        _pickerOpener = Runtime.Interface.Focused;
        Picker.Open(choice, texts);
        Runtime.Interface.Focused = Picker.First;
    }

    public void ClosePicker()
    {
        Picker.Close();
        (Runtime.Interface.Focused, _pickerOpener) = (_pickerOpener, null);
    }

    public void ShowSkin(Skins.Skin skin) => Neighbour.Show(_viewPool, skin, Token).Forget(Log);

    public override void OnPush()
    {
        _pickerOpener = null;
        Neighbour.Release();
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("PvP/BATTLE", width: 1720);
        _close = dialog.CloseButton;
        OnClick(_close, () => ClosePressed?.Invoke());
        dialog.Buttons.Hidden();

        var body = dialog.Body.Add("Window").Sized(null, 800).LaidOut(new Row(36, Stretches: true));
        Neighbour = new PvPNeighbourPanel(body, OnClick);
        _pages = body.Add("Pages").Growing();
        var battles = _pages.Add("Battles").Filling();
        List = new PvPBattleListPanel(battles, OnClick);
        Flow = new PvPFlowPanel(battles, OnClick);
        Picker = new PvPWeaponPicker(battles, OnClick);

        // The back key first closes what is open in the window, whose own button shows the sign meanwhile.
        _close.Object.GetInChildren<KeyCap>()!.Keys = () => List.Shown && !Picker.Shown ? BackKeys : [];
    }
}
