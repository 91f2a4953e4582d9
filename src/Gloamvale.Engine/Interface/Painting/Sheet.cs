using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>A surface that keeps the painted interface from frame to frame, and repaints only where something differs.</summary>
internal sealed class Sheet(SKSurface surface, int width, int height) : IDisposable
{
    private const int NewElementsOfAWindow = 10;

    private readonly List<Placement> _painted = [];
    private readonly List<Rect> _changed = [];
    private readonly List<Rect> _occupied = [];
    private readonly TileSet _tiles = new(width, height);
    private readonly SKNoDrawCanvas _nowhere = new(width, height);
    private bool _isBlank = true;
    private int _prepared;

    public SKSurface Surface => surface;

    /// <summary><see cref="Prepare"/> has more to do.</summary>
    public bool IsPreparing => _prepared > 0;

    public Vector2 Size => new(width, height);

    /// <summary>Where the last update painted.</summary>
    public IReadOnlyList<Rect> Changed => _changed;

    /// <summary>Where there is anything on it.</summary>
    public IReadOnlyList<Rect> Occupied => _occupied;

    /// <summary>
    /// Makes the images of elements that were not there at the last update, for about so long. True when an update would find them ready.
    /// </summary>
    public bool Prepare(ReadOnlySpan<Placement> placements, Brush brush, TimeSpan time)
    {
        if (_isBlank || placements.Length - _painted.Count < NewElementsOfAWindow)
            return true;

        var (began, wasReady) = (Stopwatch.GetTimestamp(), _prepared >= placements.Length);
        while (_prepared < placements.Length)
        {
            if (!placements[_prepared++].Ink.IsEmpty)
                brush.Paint(_nowhere, placements[_prepared - 1]);
            if (Stopwatch.GetElapsedTime(began) > time)
                return false;
        }

        // Painting the whole window is enough for one frame.
        return wasReady || Stopwatch.GetElapsedTime(began) < time / 2;
    }

    public void Update(ReadOnlySpan<Placement> placements, Brush brush)
    {
        if (_isBlank)
            _tiles.Mark(new Rect(default, Size));
        (_isBlank, _prepared) = (false, 0);

        MarkDifferences(CollectionsMarshal.AsSpan(_painted), placements);
        _tiles.Drain(_changed);
        _painted.Clear();
        _painted.AddRange(placements);
        if (_changed.Count == 0)
            return;

        foreach (var area in _changed)
            Repaint(area, placements, brush);
        foreach (ref readonly var placement in placements)
            _tiles.Mark(placement.Ink);
        _tiles.Drain(_occupied);
    }

    public void Dispose()
    {
        _nowhere.Dispose();
        surface.Dispose();
    }

    private void MarkDifferences(ReadOnlySpan<Placement> before, ReadOnlySpan<Placement> now)
    {
        // Comparing from both ends keeps an element that comes or goes in the middle from repainting all that follow it.
        while (before.Length > 0 && now.Length > 0 && before[^1].Element == now[^1].Element)
        {
            MarkIfChanged(before[^1], now[^1]);
            before = before[..^1];
            now = now[..^1];
        }

        for (var i = 0; i < Math.Max(before.Length, now.Length); i++)
            MarkIfChanged(i < before.Length ? before[i] : default, i < now.Length ? now[i] : default);
    }

    private void MarkIfChanged(in Placement before, in Placement now)
    {
        if (before.LooksLike(now))
            return;

        _tiles.Mark(before.Ink);
        _tiles.Mark(now.Ink);
    }

    private void Repaint(Rect area, ReadOnlySpan<Placement> placements, Brush brush)
    {
        var canvas = surface.Canvas;
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Clear();
        foreach (ref readonly var placement in placements)
        {
            if (!placement.Ink.Intersect(area).IsEmpty)
                brush.Paint(canvas, placement);
        }

        canvas.Restore();
    }
}
