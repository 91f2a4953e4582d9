using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.World.Locks;

/// <summary>What the keypad window types into.</summary>
public interface ICodeLock
{
    event Action? OnIncorrectCode;

    /// <summary>The keypad appends to it.</summary>
    List<int> EnteredCode { get; }

    int[] Code { get; }

    static int[] DigitsOf(string code) => [.. code.Select(digit => digit - '0')];

    void Clear();

    /// <summary>Checks what has been typed. The right code closes the keypad.</summary>
    void EnterCode();

    /// <summary>For a display of the lock's own.</summary>
    void DisplayText(string code);
}

/// <param name="code">Left empty, four digits are drawn at every load.</param>
public sealed class LockCode(string code = "") : LockBase, ICodeLock
{
    private const int RandomLength = 4;

    public event Action? OnIncorrectCode;

    public WorldText? CodeText { get; init; }

    /// <summary>Gives the code away, somewhere else.</summary>
    public WorldText? CodeHintText { get; init; }

    public List<int> EnteredCode { get; } = [];

    public int[] Code { get; private set; } = [];

    public override void Interact()
    {
        if (IsLocked)
            WindowHandler.OpenWindow(WindowType.PopupCodeLock, this);
        InvokeInteractEvent();
    }

    public override void UpdateHud() => Offer(IsLocked ? SpecialButtonStates.UseKey : SpecialButtonStates.Inactive);

    public override void Open()
    {
        base.Open();
        Routines.Start(Unlocking(stoodOpen: LockTarget is DoorRegular { IsOpened: true }));
    }

    public void Clear() => EnteredCode.Clear();

    public void DisplayText(string code) => CodeText?.Text = code;

    public void EnterCode()
    {
        if (!EnteredCode.SequenceEqual(Code))
        {
            Clear();
            AudioSystem.PlaySound(WorldSounds.CodeIncorrect);
            OnIncorrectCode?.Invoke();
            return;
        }

        AudioSystem.PlaySound(WorldSounds.CodeCorrect);
        WindowHandler.CloseWindow(WindowType.PopupCodeLock);
        Open();
    }

    protected override void OnWake()
    {
        base.OnWake();
        Code = code == "" ? [.. Enumerable.Range(0, RandomLength).Select(_ => Runtime.Random.Next(10))] : ICodeLock.DigitsOf(code);
        CodeHintText?.Text = string.Concat(Code);
    }

    private IEnumerator<Wait> Unlocking(bool stoodOpen)
    {
        yield return Wait.Seconds(0.5f);
        AudioSystem.PlaySound(WorldSounds.Unlock);
        yield return Wait.Seconds(0.3f);
        LockTarget?.SetUnlocked();

        // A quest that unlocks a door may have opened it meanwhile.
        if (LockTarget is DoorRegular door && door.IsOpened == stoodOpen)
            door.TryToOpen();
        else
            LockTarget?.Open();
    }
}
