namespace Gloamvale.Game.Core.Processes;

/// <summary>Runs the steps of a scene's start one at a time: every preparation first, then every main part.</summary>
public sealed class ProcessController(Runtime runtime) : IInitializable, IDisposable
{
    private readonly List<IProcess> _processes = [];
    private bool _hasSceneEnded;

    /// <summary>The chain has come to its end, with or without failures.</summary>
    public bool IsProcessed { get; private set; }

    /// <summary>A step failed and was passed by, so the scene may be incomplete: a level should be left for the menu.</summary>
    public bool HasFailed { get; private set; }

    public void AddProcess(IProcess process) => _processes.Add(process);

    public void Initialize() => RunChain().Forget(runtime.Log);

    public void Dispose() => _hasSceneEnded = true;

    private async Task RunChain()
    {
        var steps = _processes.OrderBy(step => step.ProcessPriority).ToList();
        var failed = new List<IProcess>();
        await RunPass(nameof(IProcess.PreProcess), step => step.PreProcess());
        await RunPass(nameof(IProcess.Process), step => step.Process());
        IsProcessed = true;

        async Task RunPass(string pass, Func<IProcess, Task> run)
        {
            foreach (var step in steps.Except(failed).TakeWhile(_ => !_hasSceneEnded))
            {
                runtime.Log.Info($"[ProcessController][{pass}]: {step.GetType().Name}");
                try
                {
                    await run(step);
                }
                catch (Exception error)
                {
                    HasFailed = true;
                    failed.Add(step);
                    runtime.Log.Exception(error, step.GetType().Name);
                }
            }
        }
    }
}
