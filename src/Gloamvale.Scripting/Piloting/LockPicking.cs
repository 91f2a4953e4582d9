using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ui.Level.CodeLock;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Scripting.Piloting;

/// <summary>Locks, by keys and mouse.</summary>
public static class LockPicking
{
    private const float OpeningSeconds = 1.7f;

    /// <summary>For a key lock or a latch: goes there, presses it, and waits for its door.</summary>
    public static IEnumerable Unlock(this Pilot pilot, LockBase target) => pilot.Use(target.Object).Then(() => pilot.AwaitOpen(target));

    /// <summary>The same for a code lock, with what he types.</summary>
    public static IEnumerable Unlock(this Pilot pilot, LockBase target, string code) =>
        pilot.Use(target.Object).Then(() => pilot.TypeCode(code)).Then(() => pilot.AwaitOpen(target));

    /// <summary>On the keypad that is open or opening, with Enter at the end.</summary>
    public static IEnumerable TypeCode(this Pilot pilot, string code)
    {
        var keys = ICodeLock.DigitsOf(code).Select(PopupCodeLockView.KeyOf).Append(Key.Return);
        return keys.Aggregate(pilot.Pause(0.6f), (frames, key) =>
            frames.Then(() => pilot.Runtime.FramesOfPress(key)).Then(() => pilot.Pause(0.1f)));
    }

    public static IEnumerable Pause(this Pilot pilot, float seconds)
    {
        for (var end = pilot.Runtime.Clock.UnscaledTime + seconds; pilot.Runtime.Clock.UnscaledTime < end;)
            yield return null;
    }

    private static IEnumerable AwaitOpen(this Pilot pilot, LockBase target) =>
        pilot.Pause(OpeningSeconds).Then(() => ScriptFrames.Once(() =>
    {
        if (target.IsLocked)
            throw new ScriptException($"{target.Object.Name} stays locked");
    }));
}
