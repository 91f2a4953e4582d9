using System.Globalization;
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Buttons;

/// <summary>How a button looks in one state, and what a press does then.</summary>
public readonly record struct MultiActionButtonData(Artwork? Icon, string? Term = null, Action? OnClick = null);

/// <summary>Gives a button a picture, a word and an action for each state. It acts when the key goes down, not when it comes up.</summary>
public abstract class MultiActionButton<TEnum>(params (TEnum State, Artwork Icon, string Term)[] looks) : Component
    where TEnum : struct, Enum
{
    private readonly Dictionary<TEnum, MultiActionButtonData> _states =
        looks.ToDictionary(look => look.State, look => new MultiActionButtonData(look.Icon, look.Term));

    private Image _icon = null!;
    private Label _word = null!;
    private Label _count = null!;
    private int _shownCount = -1;

    public event Action? OnStateSet;

    public event Action? OnButtonPress;

    public Button Button { get; private set; } = null!;

    public TEnum State { get; private set; }

    public bool IsCurrentStateEqual(TEnum state) => EqualityComparer<TEnum>.Default.Equals(state, State);

    public virtual void SetState(TEnum state)
    {
        State = state;
        var (icon, term, _) = _states.GetValueOrDefault(state);
        (_icon.Artwork, _icon.Shown) = (icon, icon is not null);
        SetTerm(term);
        _count.Shown = false;
        Log.Raise(OnStateSet);
    }

    public void SetTerm(string? term)
    {
        _word.Shown = term is not null;
        if (_word.Term != term)
            _word.Term = term;
    }

    /// <summary>Beside the word, until the next state.</summary>
    public void SetCount(int count)
    {
        _count.Shown = true;
        if (_shownCount != count)
            _count.Text = (_shownCount = count).ToString(CultureInfo.InvariantCulture);
    }

    public void AddOnClick(TEnum state, Action action)
    {
        var data = _states.GetValueOrDefault(state);
        _states[state] = data with { OnClick = data.OnClick + action };
    }

    public void RemoveOnClick(TEnum state, Action action)
    {
        var data = _states.GetValueOrDefault(state);
        _states[state] = data with { OnClick = data.OnClick - action };
    }

    public virtual void SetInactive() => Button.Interactable = false;

    public virtual void SetActive() => Button.Interactable = true;

    protected override void OnAttach()
    {
        Button = Object.Require<Button>();
        _icon = Button.AddIcon(Icons.Star, 40, SkinColors.Cream);
        _word = Button.AddStyled("Word", null, SkinText.Strong, 28, SkinColors.Cream).With(word => word.Wraps = false);
        _count = Button.AddStyled("Count", null, SkinText.Outlined, 30, SkinColors.Cream).Hidden();
        Button.Pressed += Press;
    }

    private void Press()
    {
        _states.GetValueOrDefault(State).OnClick?.Invoke();
        OnButtonPress?.Invoke();
    }
}

/// <summary>A state button that is dimmed and deaf in its state 0.</summary>
public abstract class HudActionButtons<TEnum>(params (TEnum State, Artwork Icon, string Term)[] looks) : MultiActionButton<TEnum>(looks)
    where TEnum : struct, Enum
{
    public bool IsInactiveAllowed { get; init; } = true;

    public float DisabledAlpha { get; init; } = 0.5f;

    public override void SetState(TEnum state)
    {
        base.SetState(state);
        if (IsInactiveAllowed && IsCurrentStateEqual(default))
            SetInactive();
        else
            SetActive();
    }

    public override void SetInactive()
    {
        base.SetInactive();
        Button.Opacity = DisabledAlpha;
    }

    public override void SetActive()
    {
        base.SetActive();
        Button.Opacity = 1;
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        SetState(default);
    }
}
