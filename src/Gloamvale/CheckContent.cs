/*
 * Sets the game up without a window in a temporary folder, starts its services, and writes what
 * ContentCheck finds. The exit code follows from the mistakes alone, not from the notes.
 */
using Gloamvale.Game.Boot.Start;
using Gloamvale.Scripting.Checks;

namespace Gloamvale;

/// <summary>The command <c>--check-content</c>. It needs no window, and leaves the player's folder alone.</summary>
public static class CheckContent
{
    /// <summary>The exit code: 1 when there are mistakes.</summary>
    public static int Run(TextWriter output)
    {
        var data = Directory.CreateTempSubdirectory();
        try
        {
            using var runtime = new Runtime(new RuntimeOptions
            {
                DataFolder = data.FullName,
                ContentFolder = ContentFolder.Find(),
                Seed = 1,
                IsRepeatable = true,
                IsDeveloper = true,
            });
            using var scope = runtime.Enter();
            GameSetup.Start(runtime);
            runtime.Project.Resolve<StartServices>().Run().Forget(runtime.Log);
            var check = new ContentCheck(runtime);
            foreach (var line in check.Notes.Concat(check.Mistakes).Append(check.Summary))
                output.WriteLine(line);
            return check.Mistakes.Count == 0 ? 0 : 1;
        }
        finally
        {
            // The runtime belongs to the try block, so it is disposed before its folder is
            // deleted, also when the check throws.
            data.Delete(recursive: true);
        }
    }
}
