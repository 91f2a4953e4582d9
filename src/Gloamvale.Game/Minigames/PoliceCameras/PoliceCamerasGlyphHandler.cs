/*
 * Places a run's glyphs, fades them in while the scanner rests on them, and collects those that
 * have fully appeared. Begin spawns the set and subscribes Collect to each glyph. From then on
 * FollowAim runs whenever the target, the mode or the state may have changed the scan. The pending
 * uids in the data holder are the shared record of what is still to be found, and collecting the
 * last one moves the run to its ending.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public sealed class PoliceCamerasGlyphSpawner(SpawnProvider spawns, ViewPool pool, CamerasMiniGameDataHolder run, Random random)
{
    /// <summary>Null until all of a run's glyphs are placed.</summary>
    public IReadOnlyList<PoliceCamerasGlyphView>? SpawnedGlyphs { get; private set; }

    /// <summary>Places what is left of the last set, or a fresh one. The set is the run's at once, so a paid one is never lost.</summary>
    public async Task Spawn(CancellationToken token)
    {
        var all = spawns.GetSpawnData(SpawnType.MinigamePoliceCamerasGlyphs);
        // A null list asks for a fresh set, while an empty one would place nothing. A pending uid
        // that has no spawn point drops out when the list is written again below.
        SpawnItemData[] chosen = run.GlyphUids is { } pending
            ? [.. all.Where(item => pending.Contains(UidOf(item)))]
            : [.. all.OrderBy(_ => random.Next()).Take(run.Config.glyphCount)];
        run.GlyphUids = [.. chosen.Select(UidOf)];

        List<PoliceCamerasGlyphView> glyphs = [];
        foreach (var item in chosen)
        {
            glyphs.Add(await pool.Borrow<PoliceCamerasGlyphView>(
                item.name, item.position, Quaternion.Identity, token, item.additionalData));
            glyphs[^1].SetPicture(random.Pick(GlyphPictures.All));
        }
        // The list is published only when it is full, since others take a value here as the sign
        // that the glyphs are ready.
        SpawnedGlyphs = glyphs;
        token.Register(() => SpawnedGlyphs = null);
    }

    /// <summary>
    /// Each spawn point must carry additional data with a uid of its own, because the uid is all
    /// that is kept of a glyph between runs.
    /// </summary>
    private static string UidOf(SpawnItemData item) => Json.Read<PoliceCamerasGlyphAdditionalData>(item.additionalData!).uid;
}

/// <summary>Fades glyphs in under the scanner and collects them. The last one wins the run.</summary>
public sealed class PoliceCamerasGlyphHandler(
    CamerasMiniGameDataHolder run, PoliceCamerasGlyphSpawner spawner, PoliceCameraRaycaster raycaster, Log log)
    : RunListener(run), IInitializable
{
    private PoliceCamerasGlyphView? _lastTargetGlyph;

    private bool IsScanning => Run.State.State == GameState.InProgress && !Run.IsModeShock && spawner.SpawnedGlyphs is not null;

    public void Initialize() => raycaster.OnTargetChange += _ => FollowAim();

    protected override void OnInProgress() => Begin().Forget(log);

    protected override void OnEnding(EndGameReason outcome) => FollowAim();

    protected override void OnEnded(EndGameReason outcome) => _lastTargetGlyph = null;

    protected override void OnModeChanged(bool isShock) => FollowAim();

    private async Task Begin()
    {
        await spawner.Spawn(Run.RunToken);
        foreach (var glyph in spawner.SpawnedGlyphs!)
            glyph.OnFadeInCompleted += Collect;
        // The view may already rest on a glyph, and the raycaster wouldn't report the same target
        // again.
        FollowAim();
    }

    private void FollowAim()
    {
        // Outside scanning the target counts as none, so a switch to shock mode or the end of play
        // lets go of the glyph.
        var glyph = IsScanning ? raycaster.CurrentTarget?.Get<PoliceCamerasGlyphView>() : null;
        if (glyph is null)
        {
            // A glyph that was just collected is no longer pending and must not be faded out here.
            if (_lastTargetGlyph is not null && Run.IsPending(_lastTargetGlyph))
                _lastTargetGlyph.FadeOut();
            _lastTargetGlyph = null;
        }
        else if (glyph != _lastTargetGlyph && Run.IsPending(glyph))
        {
            (_lastTargetGlyph = glyph).FadeIn();
        }
    }

    private void Collect(PoliceCamerasGlyphView glyph)
    {
        // Makes a second completed fade of the same glyph harmless: it is neither collected nor
        // counted again.
        if (!Run.IsPending(glyph))
            return;

        glyph.Collect();
        // The uid goes before the check for completion: from a and b, collecting a leaves b and
        // the run goes on, and collecting b wins it.
        Run.GlyphUids = [.. Run.GlyphUids!.Where(uid => uid != glyph.additionalData.uid)];
        if (Run.IsComplete)
            Run.State = new(GameState.Ending, ReasonEnum.Win);
    }
}
