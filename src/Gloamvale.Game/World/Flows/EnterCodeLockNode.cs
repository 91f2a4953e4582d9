/*
 * Opens the keypad window with itself as the lock, keeps the digits and the text that come from
 * it, and sends the outcome down one of its outputs. In stores the flow that arrived, and Clear,
 * EnterCode and DisplayText pass that stored flow on, so In has to run before them.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.World.Flows;

/// <summary>Opens the keypad, and tells what is typed on it.</summary>
public sealed class EnterCodeLockNode : FlowNode, IFlowTarget, ICodeLock
{
    [Inject] private readonly IWindowHandler _windows = null!;
    private Flow _flow;
    private string _displayText = "";

    public event Action? OnIncorrectCode;

    public FlowInput In => FlowIn(flow =>
    {
        (_flow, _displayText) = (flow, "");
        // The list outlives one opening of the window, and digits left in it would spoil the next
        // comparison.
        EnteredCode.Clear();
        _windows.OpenWindow(WindowType.PopupCodeLock, this);
    });

    public FlowOutput Unlocked => FlowOut();

    public FlowOutput Failed => FlowOut();

    public FlowOutput Displayed => FlowOut("Display Text");

    public FlowOutput Cleared => FlowOut("Clear");

    public required Value<string> Code { get; init; }

    public Value<string> Text => ValueOut(() => _displayText);

    public List<int> EnteredCode { get; } = [];

    int[] ICodeLock.Code => ICodeLock.DigitsOf(Code.Read());

    public void Clear()
    {
        _displayText = "";
        EnteredCode.Clear();
        Cleared.Call(_flow);
    }

    public void EnterCode()
    {
        // Length and order both count: 1, 2 doesn't match a code of 1, 2, 3. After a mismatch the
        // window is left open.
        if (EnteredCode.SequenceEqual(ICodeLock.DigitsOf(Code.Read())))
        {
            _windows.CloseWindow(WindowType.PopupCodeLock);
            Unlocked.Call(_flow);
            return;
        }

        OnIncorrectCode?.Invoke();
        Failed.Call(_flow);
    }

    public void DisplayText(string code)
    {
        _displayText = code;
        Displayed.Call(_flow);
    }
}
