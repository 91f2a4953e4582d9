using System.Collections;

namespace Gloamvale.Engine.Play;

/// <summary>The pieces that commands are made of. Nothing happens before their frames are asked for.</summary>
public static class ScriptFrames
{
    /// <summary>Does it, and lets one frame pass.</summary>
    public static IEnumerable Once(Action action)
    {
        action();
        yield return null;
    }

    /// <summary>The second is made only when the first is over.</summary>
    public static IEnumerable Then(this IEnumerable first, Func<IEnumerable> second)
    {
        foreach (var frame in first)
            yield return frame;
        foreach (var frame in second())
            yield return frame;
    }

    extension(Runtime runtime)
    {
        public IEnumerable FramesFor(float seconds)
        {
            var end = runtime.Clock.RealTime + seconds;
            do
                yield return null;
            while (runtime.Clock.RealTime < end);
        }

        /// <summary>Fails after so many seconds.</summary>
        public IEnumerable FramesUntil(ScriptCondition condition, float seconds)
        {
            var end = runtime.Clock.RealTime + seconds;
            while (!condition.Holds())
            {
                if (runtime.Clock.RealTime >= end)
                    throw new ScriptException(condition.Instead());
                yield return null;
            }
        }

        public IEnumerable FramesOfPress(Key key, float seconds = 0)
        {
            // As a player does, it looks at what has come up before it presses on.
            while (runtime.Interface.Focus.IsTooEarlyFor(key))
                yield return null;

            runtime.Input.FeedKey(key, isDown: true);
            foreach (var frame in runtime.FramesFor(seconds))
                yield return frame;
            runtime.Input.FeedKey(key, isDown: false);
            yield return null;
        }
    }
}
