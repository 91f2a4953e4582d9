/*
 * Puts the ship's model under a scene object and animates its crown. Build instantiates the model
 * before it looks for the crown, then leaves the crown furled. Open changes only the scale and
 * Update only the angles, so both can act at once.
 */
namespace Gloamvale.Game.Story.Mars;

/// <summary>The last of the gardeners' ships: a dandelion seed, whose crown sways while it waits.</summary>
public sealed class SeedShip(SceneObject crown) : Component, IUpdate
{
    public const string Name = "SeedShip";
    public const string Model = "Models/Level3/Ship";

    private static readonly Vector3 Furled = new(0.8f, 1, 0.8f);
    private static readonly Vector3 Spread = new(1.3f, 0.6f, 1.3f);

    private float _seconds;

    public static SeedShip Build(SceneObject root)
    {
        root.Runtime.Content.Require<Model>(Model).Instantiate(root);
        var ship = root.Add(new SeedShip(root.Find("Vis_Crown")!));
        ship.Open(0);
        return ship;
    }

    public void Open(float share) => crown.LocalScale = Vector3.Lerp(Furled, Spread, share);

    public void Update()
    {
        _seconds += Clock.Delta;
        // The three sines run at different rates, which keeps the sway from looking like one
        // repeated swing.
        crown.LocalAngles = new Vector3(3 * MathF.Sin(_seconds * 0.5f), 8 * MathF.Sin(_seconds * 0.17f), 4 * MathF.Sin(_seconds * 0.37f));
    }
}
