/*
 * Shows one person with one clip at a time and lets the keys step through both. Build sets up the
 * camera, lawn and hint and leaves the rest to a Stage, whose indices of person and clip and whose
 * view decide the whole picture. Its Step methods change these and then call Show, which destroys
 * the old figures and builds new ones. The backdrop key works apart from the stage and touches
 * only the surroundings and the camera.
 */
using Gloamvale.Engine.Animation;

namespace Gloamvale.Gallery.Animation;

/// <summary>Every person and creature with every clip: playing, or as a row of stills. Portraits are taken here, too.</summary>
public sealed class PeopleGallery : SceneDefinition
{
    public override string Name => "Gallery/People";

    public override void Build(Scene scene)
    {
        var camera = FreeCamera.AddTo(scene, new Vector3(0, 1.6f, -8), new Vector3(0, 1.2f, 0));
        camera.FieldOfView = 22;
        var lawn = scene.AddLawn();
        var hint = scene.AddHint("");
        var stage = new Stage(scene, hint);
        stage.Show();

        scene.OnKey(Key.Down, () => stage.StepPerson(1));
        scene.OnKey(Key.Up, () => stage.StepPerson(-1));
        scene.OnKey(Key.Right, () => stage.StepClip(1));
        scene.OnKey(Key.Left, () => stage.StepClip(-1));
        scene.OnKey(Key.F, stage.StepView);
        scene.OnKey(Key.B, () =>
        {
            // The same picture before black and before white tells how transparent each pixel is.
            lawn.IsActive = scene.Root.Find("Hint")!.IsActive = false;
            camera.Background = Background.Color;
            // Black turns to white and any other colour to black, so repeated presses alternate
            // between the two.
            camera.BackgroundColor = camera.BackgroundColor == Color.Black ? Color.White : Color.Black;
            camera.Atmosphere = new Atmosphere { SunBearing = 205, SunHeight = 28, Skylight = Color.Hex(0xB0B0C4), ShadowDistance = 0 };
        });
    }

    /// <summary>
    /// StepView walks through these by adding 1 and wraps after Stills, so Playing must stay first
    /// and Stills last.
    /// </summary>
    private enum View
    {
        Playing,
        FirstPose,
        Stills,
    }

    private sealed class Stage(Scene scene, Label hint)
    {
        private const string Folder = "Models/People/";
        private const string Costumes = Folder + "Skins/";
        private const int StillCount = 6;
        private const float StillGap = 1.7f;

        /// <summary>
        /// Full content keys with the folder in front, as Load needs them; Show cuts the folder off
        /// for the hint. Ordinal order keeps the sequence the same in every culture.
        /// </summary>
        private readonly string[] _people =
            [.. scene.Runtime.Content.Keys<Model>(Folder).Where(key => key != Folder + "PlayerHands").Order(StringComparer.Ordinal)];

        private SceneObject? _shown;
        private int _person;
        private int _clip;
        private View _view;

        private string Person => _people[_person];

        // A costume plays the clips of the man who wears it, and a few have one of their own.
        private IReadOnlyList<Clip> Clips => !Person.StartsWith(Costumes, StringComparison.Ordinal)
            ? Load(Person).Clips
            : [.. Load(Folder + (Person.Contains("POLICEMAN") ? "Policeman" : "Neighbor")).Clips, .. Load(Person).Clips];

        /// <summary>
        /// The length is added before the remainder so that a step back from 0 wraps: with 20
        /// people, (0 - 1 + 20) % 20 = 19. The clip returns to 0 because the next person may have
        /// fewer clips.
        /// </summary>
        public void StepPerson(int by)
        {
            (_person, _clip) = ((_person + by + _people.Length) % _people.Length, 0);
            Show();
        }

        public void StepClip(int by)
        {
            _clip = (_clip + by + Clips.Count) % Clips.Count;
            Show();
        }

        public void StepView()
        {
            _view = _view == View.Stills ? View.Playing : _view + 1;
            Show();
        }

        public void Show()
        {
            _shown?.Destroy();
            _shown = scene.Add("Shown");
            var clip = Clips[_clip];
            hint.Text = $"{Person[Folder.Length..]}: {clip.Name}   (arrows: others, F: stills, B: backdrop)";
            if (_view != View.Stills)
            {
                // A speed of 0 holds the clip at its beginning, which makes the first pose.
                AddFigure(_shown, x: 0, yaw: 195, speed: _view == View.Playing ? 1 : 0).Play(clip.Looping());
                return;
            }

            for (var i = 0; i < StillCount; i++)
            {
                // Centres the row on 0: with six stills and a gap of 1.7, x runs from -4.25 to
                // 4.25.
                var x = (i - (StillCount - 1) / 2f) * StillGap;
                // The stills lie 1 / 6.4 of the clip apart, from 0.6 / 6.4 = 0.09 to 5.6 / 6.4 =
                // 0.875, so none falls on the very start or end.
                AddFigure(_shown, x, yaw: 215, speed: 0).Play(clip, normalizedTime: (i + 0.6f) / (StillCount + 0.4f));
            }
        }

        private Animator AddFigure(SceneObject parent, float x, float yaw, float speed)
        {
            var figure = parent.AddChild("Figure", new Vector3(x, 0, 0));
            figure.LocalAngles = new Vector3(0, yaw, 0);
            Load(Person).Instantiate(figure);
            return figure.Add(new Animator { Speed = speed });
        }

        private Model Load(string key) => scene.Runtime.Content.Require<Model>(key);
    }
}
