namespace Gloamvale.Engine.Core;

/// <summary>Owns routines, so that they end with their component, their scene or the run.</summary>
public sealed class RoutineHost(Scheduler scheduler)
{
    private readonly List<Routine> _routines = [];

    /// <summary>A closed host runs nothing: what is started on it has ended already.</summary>
    internal bool IsOpen
    {
        get;
        set
        {
            field = value;
            if (!value)
                StopAll();
        }
    } = true;

    /// <summary>Runs the first step inside this call.</summary>
    public Routine Start(IEnumerator<Wait> steps)
    {
        var routine = new Routine(scheduler, steps);
        if (!IsOpen)
        {
            routine.Stop();
            return routine;
        }

        _routines.RemoveAll(static known => !known.IsRunning);
        _routines.Add(routine);
        routine.Advance();
        return routine;
    }

    public void StopAll()
    {
        foreach (var routine in _routines)
            routine.Stop();
        _routines.Clear();
    }
}
