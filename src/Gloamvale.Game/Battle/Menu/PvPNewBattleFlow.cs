using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Menu;

public enum PvPNewBattleStep
{
    Closed = 0,
    Mode = 1,
    Scene = 2,
    Size = 3,
}

/// <summary>A new battle in three steps: the mode, then a map that allows it, then the size of the teams.</summary>
public sealed class PvPNewBattleFlow
{
    private readonly IReadOnlyList<PvPModeId> _modes;
    private readonly IReadOnlyList<PvPMapId> _offeredMaps;
    private readonly IReadOnlyList<int> _sizes;
    private readonly Func<PvPMapId, PvPModeId, bool> _allows;
    private PvPMapId[] _maps;
    private int _mode;
    private int _map;
    private int _size;

    /// <summary>A mode that no map allows isn't offered, and something always is.</summary>
    public PvPNewBattleFlow(
        IReadOnlyList<PvPModeId>? modes, IReadOnlyList<PvPMapId>? maps, IReadOnlyList<int>? sizes,
        Func<PvPMapId, PvPModeId, bool>? allows = null)
    {
        _allows = allows ?? ((_, _) => true);
        _offeredMaps = OrElse(maps, PvPMapId.City);
        _modes = OrElse([.. (modes ?? []).Where(mode => _offeredMaps.Any(map => _allows(map, mode)))], PvPModeId.CaptureConsole);
        _sizes = OrElse(sizes, 1);
        _maps = MapsOf(Mode);

        static IReadOnlyList<T> OrElse<T>(IReadOnlyList<T>? offered, T fallback) => offered is { Count: > 0 } ? offered : [fallback];
    }

    public PvPNewBattleStep Step { get; set; }

    public bool WithPassword { get; set; }

    public PvPModeId Mode => _modes[_mode];

    public PvPMapId Map => _maps[_map];

    public int TeamSize => _sizes[_size];

    public PvPBattleSettings Settings => new(TeamSize, Mode, Map);

    public int OptionCount => Step switch
    {
        PvPNewBattleStep.Mode => _modes.Count,
        PvPNewBattleStep.Scene => _maps.Length,
        PvPNewBattleStep.Size => _sizes.Count,
        _ => 0,
    };

    /// <summary>The picked option of this step, or -1.</summary>
    public int Picked => Step switch
    {
        PvPNewBattleStep.Mode => _mode,
        PvPNewBattleStep.Scene => _map,
        PvPNewBattleStep.Size => _size,
        _ => -1,
    };

    public PvPModeId ModeAt(int index) => _modes[index];

    public PvPMapId MapAt(int index) => _maps[index];

    public int SizeAt(int index) => _sizes[index];

    public PvPMapId[] MapsOf(PvPModeId mode) =>
        _offeredMaps.Where(map => _allows(map, mode)).ToArray() is { Length: > 0 } maps ? maps : [_offeredMaps[0]];

    /// <summary>What was picked before stays picked.</summary>
    public void Begin() => (Step, WithPassword) = (PvPNewBattleStep.Mode, false);

    public void Close() => Step = PvPNewBattleStep.Closed;

    public bool Pick(int index)
    {
        if (index < 0 || index >= OptionCount)
            return false;

        switch (Step)
        {
            case PvPNewBattleStep.Mode:
                var map = Map;
                _mode = index;
                _maps = MapsOf(Mode);
                _map = Math.Max(0, Array.IndexOf(_maps, map));
                break;
            case PvPNewBattleStep.Scene:
                _map = index;
                break;
            case PvPNewBattleStep.Size:
                _size = index;
                break;
        }
        return true;
    }

    /// <summary>True after the last step, when the battle is to be made.</summary>
    public bool Next()
    {
        if (Step == PvPNewBattleStep.Size)
            return true;
        if (Step != PvPNewBattleStep.Closed)
            Step++;
        return false;
    }

    public void Back()
    {
        if (Step != PvPNewBattleStep.Closed)
            Step--;
    }
}
