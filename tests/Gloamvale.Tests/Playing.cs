using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Contracts;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests;

/// <summary>Scripts and the pilot inside a test. What fails throws a <see cref="ScriptException"/>; the game goes on afterwards.</summary>
public static class Playing
{
    extension(TestGame game)
    {
        public Pilot Pilot => Pilot.Of(game.Runtime);

        public int Apples() => game.Get<IApplesHolder>().GetGoldenApplesCount();

        /// <summary>Lines of a script, as docs/play.md has them.</summary>
        public void Play(string script)
        {
            var commands = new ScriptCommands(game.Runtime, words: GameScripts.Vocabulary());
            foreach (var line in ScriptLine.Parse(script))
            {
                try
                {
                    game.Play(commands.FramesOf(line));
                }
                catch (ScriptException failure)
                {
                    throw new ScriptException($"{line.Text}: {failure.Message}");
                }
            }
        }

        /// <summary>For example <c>game.Play(game.Pilot.GoTo(shed))</c>.</summary>
        public void Play(IEnumerable frames)
        {
            foreach (var _ in frames)
                game.Test.Step();
        }
    }
}
