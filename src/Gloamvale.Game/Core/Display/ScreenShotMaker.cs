namespace Gloamvale.Game.Core.Display;

#if DEBUG
/// <summary>For developers: Space writes three pictures in a row into a folder. Not for players, whose jump it is.</summary>
public sealed class ScreenShotMaker(string folder) : Component, IUpdate
{
    private const string CounterKey = "CurScreen";
    private static readonly string[] Kinds = ["_10_screenShot_", "_7_screenShot_", "_mob_screenShot_"];

    public void Update()
    {
        if (Runtime.Input.WasPressed(Key.Space))
            ScreenShot();
    }

    public void ScreenShot()
    {
        var counter = Runtime.Settings.GetInt(CounterKey) + 1;
        Runtime.Settings.SetInt(CounterKey, counter);
        Directory.CreateDirectory(folder);
        Routines.Start(Capture(counter));
    }

    private IEnumerator<Wait> Capture(int counter)
    {
        foreach (var kind in Kinds)
        {
            Runtime.WantedScreenshots.Enqueue(Path.Combine(folder, $"{kind}{counter}.png"));
            yield return Wait.Frames(2);
        }
    }
}
#endif
