namespace Gloamvale.Game.Core.Processes;

/// <summary>A step of a scene's start. It adds itself to the <see cref="ProcessController"/> in its constructor.</summary>
public interface IProcess
{
    /// <summary>Lower runs first; equal ones run in the order in which they were added.</summary>
    int ProcessPriority { get; }

    Task PreProcess();

    /// <summary>Runs after every step's <see cref="PreProcess"/> has ended.</summary>
    Task Process();
}
