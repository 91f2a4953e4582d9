using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Player;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

/// <summary>The map, and the signals of stealth around it: noise, the chase and the mode.</summary>
public sealed class HudMinimapBar(
    HudMinimapBarView view,
    IWindowHandler windows,
    HudHandler hud,
    DifficultyDataHolder difficulty,
    SettingsHolder settings,
    EventAggregator events,
    NoInternetDisablerFactory disablers,
    PlayerControllerNew player,
    MinimapCameraController? map = null,
    ChaseSoundController? chase = null,
    NpcLevelSpawner? characters = null,
    ScorpionPack? scorpions = null,
    HintModel? markers = null,
    TaskNews? tasks = null) : HudBar<HudMinimapBarView>(view, windows, hud), IAlertEvent
{
    private const float AlarmSeconds = 4;

    private readonly EnemyMarks _enemies = new(player, characters, scorpions);
    private readonly Vector3[] _goals = new Vector3[HudMinimapBarView.MostGoals];
    private NoInternetDisablerMap? _noInternetDisabler;
    private Routine? _marks;
    private double _alarmEnds;

    public override void Open(object? openData)
    {
        base.Open(openData);
        ConcreteView.SetMap(map?.Picture);
        ConcreteView.SetBorderColor(difficulty.GetCurrentDifficultyMode switch
        {
            DifficultyMode.Normal => new Color(0, 1, 0),
            DifficultyMode.Hard => new Color(1, 0.9215686f, 0.0156863f),
            DifficultyMode.Insane => new Color(1, 0, 0),
            _ => Color.White,
        });
        OnMinimapOpacityChanged(settings.MapUIOpacity);
        events.Subscribe<IAlertEvent>(this);
        player.OnMakingNoise += OnMakingNoise;
        settings.OnMapOpacityChanged += OnMinimapOpacityChanged;
        _marks = Runtime.Scenes.Active.Routines.Start(Mark());
        AddOfflineCover(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        base.OnClose();
        _marks?.Stop();
        events.UnSubscribe<IAlertEvent>(this);
        player.OnMakingNoise -= OnMakingNoise;
        settings.OnMapOpacityChanged -= OnMinimapOpacityChanged;
        _noInternetDisabler?.Dispose();
        _noInternetDisabler = null;
    }

    public void OnEvent(Vector3 position, bool aggressive) => _alarmEnds = aggressive ? Runtime.Clock.Time + AlarmSeconds : 0;

    private IEnumerator<Wait> Mark()
    {
        while (true)
        {
            // A frog or a probe raises the alarm and never calls it off, and one man may calm down while the other still runs.
            ConcreteView.SetVignetteActive(chase?.IsChase == true || Runtime.Clock.Time < _alarmEnds);
            _enemies.Update();
            ConcreteView.MarkEnemies(_enemies.All);
            MarkGoals();
            yield return Wait.NextFrame;
        }
    }

    // Shows the places that the current quest marks in the world, as walls may hide those. Other quests' marks are left out.
    private void MarkGoals()
    {
        var goals = _goals.AsSpan(0, tasks is { CurrentQuest: not 0 } ? markers?.GetPlaces(tasks.CurrentQuest, _goals) ?? 0 : 0);
        foreach (ref var goal in goals)
            goal = player.Object.ToLocal(goal);
        ConcreteView.MarkGoals(goals);
    }

    private async Task AddOfflineCover(CancellationToken opening)
    {
        var cover = await disablers.Create(ConcreteView.NoiseOverlay, 1.5f);
        if (opening.IsCancellationRequested)
        {
            cover.Dispose();
            return;
        }

        (_noInternetDisabler = cover).OnMinimapHideChange += ConcreteView.MinimapSetActive;
        cover.NoInternetNotifier?.SetAlpha(settings.MapUIOpacity);
    }

    private void OnMakingNoise(Vector3 position, int level)
    {
        if (Hud.IsHudActive)
            ConcreteView.SetNoiseLevel(level);
    }

    private void OnMinimapOpacityChanged(float value)
    {
        ConcreteView.SetOpacity(value);
        _noInternetDisabler?.NoInternetNotifier?.SetAlpha(value);
    }
}
