namespace Gloamvale.Engine.Sound;

/// <summary>A box around its object with an echo of its own. Elsewhere, any roof over the listener makes a plain room.</summary>
public sealed class SoundRoom : Component
{
    public Vector3 Size { get; set; } = Vector3.One;

    public Acoustics Acoustics { get; set; } = Acoustics.Room;

    internal bool Contains(Vector3 point) => Bounds.Around(Vector3.Zero, Size).Contains(Object.ToLocal(point));

    protected override void OnEnable() => Runtime.Sounds.Rooms.Add(this);

    protected override void OnDisable() => Runtime.Sounds.Rooms.Remove(this);
}
