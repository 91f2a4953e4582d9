namespace Gloamvale.Game.Minigames.Pipes;

/// <summary>A piece on the board, and the image that shows it.</summary>
public sealed class Pipe
{
    private const float ClickScale = 1.5f;
    private const float RotateSeconds = 0.25f;

    private readonly Image _image;
    private float _destinationAngle;

    public Pipe(Image image, PipeData kind)
    {
        _image = image;
        Kind = kind;
        Openings = kind.Openings;
        image.Shown = kind.Sprite is not null;
        Snap();
        SetConnected(false);
    }

    public event Action<bool>? OnPipeConnecteChanged;

    public PipeData Kind { get; }

    public Sides Openings { get; private set; }

    public bool IsSpriteLocked { get; set; }

    /// <summary>One quarter turn or two.</summary>
    public void RotateImmediate(Random random)
    {
        for (var turns = random.Next(1, 3); turns > 0; turns--)
            RotatePaths();
        Snap();
    }

    /// <summary>An unfinished turn jumps to its end first. It plays while the game is paused.</summary>
    public void RotateAnimated()
    {
        Snap();
        RotatePaths();
        _image.Runtime.Tweens.Number(_image.Object, 1, 0, RotateSeconds, left =>
        {
            _image.Turned(_destinationAngle - 90 * left);
            _image.Object.LocalScale = new Vector3(float.Lerp(1, ClickScale, left));
        }).Unscaled();
    }

    public void SetConnected(bool isConnected)
    {
        if (IsSpriteLocked)
            return;

        _image.Artwork = isConnected ? Kind.ConnectSprite : Kind.Sprite;
        OnPipeConnecteChanged?.Invoke(isConnected);
    }

    private void RotatePaths() => (Openings, _destinationAngle) = (Openings.Turned(), (_destinationAngle + 90) % 360);

    private void Snap()
    {
        _image.Runtime.Tweens.StopFor(_image.Object);
        _image.Turned(_destinationAngle).Object.LocalScale = Vector3.One;
    }
}

/// <summary>A piece that stands by itself, outside any grid: a trait of the image that shows it.</summary>
public sealed class PipeMono : Component
{
    public Pipe? Pipe { get; private set; }

    public void Init(PipeData kind) => Pipe = new Pipe(Object.Require<Image>(), kind);

    public void ImmediateRotation() => Pipe?.RotateImmediate(Runtime.Random);

    public void DelayedRotation() => Pipe?.RotateAnimated();
}
