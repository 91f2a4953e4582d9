namespace Gloamvale.Engine.Core;

/// <summary>Something to wait for: what a routine yields. The default is the next frame.</summary>
public readonly struct Wait
{
    private readonly Form _form;
    private readonly TimeKind _time;
    private readonly double _amount;
    private readonly object? _subject;

    private Wait(Form form, double amount = 0, TimeKind time = TimeKind.Game, object? subject = null)
    {
        _form = form;
        _amount = amount;
        _time = time;
        _subject = subject;
    }

    private enum Form : byte
    {
        Frames,
        Seconds,
        Until,
        While,
        Steps,
    }

    public static Wait NextFrame => default;

    internal IEnumerator<Wait>? Steps => _subject as IEnumerator<Wait>;

    /// <summary>True where there is nothing to wait for, so that the caller goes on in the same call.</summary>
    internal bool IsNeedless => _form is Form.Until or Form.While && Holds();

    public static Wait Frames(int count) => new(Form.Frames, count);

    public static Wait Seconds(float seconds, TimeKind time = TimeKind.Game) => new(Form.Seconds, seconds, time);

    public static Wait Until(Func<bool> condition) => new(Form.Until, subject: condition);

    public static Wait While(Func<bool> condition) => new(Form.While, subject: condition);

    /// <summary>Runs other steps as part of this routine: stopping it stops them.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new(Form.Steps, subject: steps);

    public static Wait For(Routine routine) => While(() => routine.IsRunning);

    /// <summary>A task that fails or is cancelled ends the routine, as it would end a method that awaits it.</summary>
    public static Wait For(Task task) => Until(() =>
    {
        if (!task.IsCompleted)
            return false;

        task.GetAwaiter().GetResult();
        return true;
    });

    internal double DeadlineFromNow(Clock clock) => _amount + (_form == Form.Seconds ? clock.Now(_time) : clock.Frame);

    internal bool IsOver(Clock clock, double deadline) => _form switch
    {
        Form.Seconds => clock.Now(_time) >= deadline - 1e-6,
        Form.Until or Form.While => Holds(),
        _ => clock.Frame >= deadline,
    };

    private bool Holds() => ((Func<bool>)_subject!)() == (_form == Form.Until);
}
