using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.People.Markers;

public enum HintType
{
    AttentionIcon = 0,
    InfoText = 1,
    AttentionIconWithInfoText = 2,
}

public enum HintAxis
{
    Top = 0,
    Down = 1,
    Left = 2,
    Right = 3,
}

/// <param name="OutlineTogglerBacklight">Is on while the marker is shown.</param>
/// <param name="QuestId">0 for a marker of no quest.</param>
public sealed record HintSettings(
    SceneObject Target, HintType HintType, HintAxis HintAxis,
    OutlineToggler? OutlineTogglerBacklight = null, Picture? CutomSprite = null, string InfoTextLocalizationKey = "", int QuestId = 0);

/// <summary>The markers that float beside things in a level: at most one for each.</summary>
public sealed class HintModel(ViewPool viewPool, PlayerControllerNew player)
{
    private readonly Dictionary<SceneObject, Marker> _hints = [];

    /// <summary>A target that has a marker keeps it as it is.</summary>
    public async Task ShowHint(HintSettings settings)
    {
        var marker = new Marker(settings.QuestId);
        if (!_hints.TryAdd(settings.Target, marker))
            return;

        marker.View = await viewPool.PopAsync<Hint>(Hint.Key);
        if (_hints.GetValueOrDefault(settings.Target) == marker)
            marker.View?.Show(settings, player);
        else
            marker.View?.Push();
    }

    public void HideHint(SceneObject target)
    {
        if (_hints.Remove(target, out var marker))
            marker.View?.Hide();
    }

    /// <summary>Where the things are that a quest marks, as many as there is room for. Returns their number.</summary>
    public int GetPlaces(int questId, Span<Vector3> places)
    {
        var count = 0;
        foreach (var (target, marker) in _hints)
        {
            if (marker.QuestId == questId && count < places.Length && !target.IsDestroyed)
                places[count++] = target.Position;
        }

        return count;
    }

    private sealed class Marker(int questId)
    {
        public int QuestId => questId;

        public Hint? View { get; set; }
    }
}
