using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>Moves from scene to scene, through the real loading screens.</summary>
internal static class Journeys
{
    extension(Runtime runtime)
    {
        /// <summary>Whether a loading picture is shown, where a long frame only makes its bar pause.</summary>
        public bool IsCovered => runtime.Scenes.Active.Name is "" or Scenes.StartScene or Scenes.LoadingScene
            || (runtime.Need<IWindowHandler>() is var windows
                && (windows.IsOpen(WindowType.Preloader) || windows.IsOpen(WindowType.LoadingWindow)));

        public IEnumerable Script(string lines)
        {
            var commands = new ScriptCommands(runtime, words: GameScripts.Vocabulary());
            return ScriptLine.Parse(lines).SelectMany(line => commands.FramesOf(line).Cast<object?>());
        }

        /// <summary>Runs from the start screen until the menu can be used.</summary>
        public IEnumerable StartToMenu() =>
            ScriptFrames.Once(() => runtime.Scenes.Load(Scenes.StartScene))
                .Then(() => runtime.Script("""
                    until text "PRIVACY_ACCEPT"
                    click "Accept"
                    until window DailyBonusPopup 10
                    wait 0.6
                    press Escape
                    until not window DailyBonusPopup 2
                    """));

        /// <summary>Loads a scene, with the tutorial done, until the loading screen waits for a click.</summary>
        public IEnumerable LoadBehindCover(string scene)
        {
            runtime.Need<GlobalDataHolder>().Data.isTutorialActive = false;
            runtime.Need<SceneController>().LoadLoadingScene(scene);
            return runtime.Script("until text \"LOADING_CONTINUE\"");
        }

        public IEnumerable Uncover() => runtime.Script("click \"LOADING_CONTINUE\"\nuntil not window LoadingWindow");
    }
}
