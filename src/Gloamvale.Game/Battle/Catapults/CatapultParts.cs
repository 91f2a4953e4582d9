using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Battle.Catapults;

/// <summary>The slingshot of the catapult duel. It turns round its rider, and the board under him is his shield.</summary>
public sealed record CatapultParts(
    SceneObject Turret, SceneObject Sling, SceneObject Muzzle, SceneObject Shield, Collider ShieldCollider, LineRenderer Aim)
{
    private const string ModelKey = "Models/Minigames/Catapult";
    private const float Ahead = 1.9f;

    /// <summary>
    /// So much larger than in the duel, its fork, stone and shield stand in the picture of a rider who sees from high above.
    /// </summary>
    private const float Size = 1.25f;

    private static readonly Vector3 Pouch = new(0, -0.28f, 0.52f);

    private SceneObject Band { get; init; } = null!;

    private SceneObject Stone { get; init; } = null!;

    public static CatapultParts Build(SceneObject root)
    {
        var turret = root.AddChild("Turret");
        var frame = turret.AddChild("Frame");
        frame.LocalScale = new Vector3(Size);
        var fork = AddPart(frame, "Slingshot", new Vector3(0, -0.3f, Ahead));
        fork.Add(new BoxCollider { Size = new Vector3(1.9f, 2.8f, 0.4f), Center = Vector3.UnitY * 1.4f });

        // It looks at the rider, whose camera stands on it.
        var sling = turret.AddChild("Sling");
        sling.LocalAngles = new Vector3(0, 180, 0);
        var cradle = frame.AddChild("Cradle", new Vector3(0, 1.9f, Ahead));
        cradle.LocalAngles = sling.LocalAngles;
        var band = AddPart(cradle, "Sling", default);
        band.LocalAngles = new Vector3(0, 180, 0);
        var stone = AddPart(cradle, "CatStone", Pouch);

        var shield = AddPart(frame, "Shield", new Vector3(0, 0.06f, 1.1f));
        var shieldCollider =
            shield.Add(new BoxCollider { Size = new Vector3(3, 0.15f, 1.9f), Center = Vector3.UnitZ * -0.95f, Enabled = false });
        var aim = root.AddChild("Aim").Add(new LineRenderer(new Material(Shading.Unlit) { Blend = Blend.Alpha })
        {
            StartWidth = 0.04f,
            EndWidth = 0.2f,
            Enabled = false,
            StartColor = Color.Hex(0xFFF3DC, 0.1f),
            EndColor = Color.Hex(0xFFF3DC, 0.7f),
        });
        return new CatapultParts(turret, sling, frame.AddChild("Muzzle", new Vector3(0, 1.6f, Ahead + 0.3f)), shield, shieldCollider, aim)
        {
            Band = band,
            Stone = stone,
        };
    }

    public static SceneObject AddPart(SceneObject parent, string name, Vector3 at)
    {
        var node = parent.Runtime.Content.Require<Model>(ModelKey).FindNode($"Vis_{name}")!;
        var part = parent.AddChild(name, at);
        part.Add(new MeshRenderer(node.Mesh!, node.Materials) { CastsShadow = false });
        return part;
    }

    /// <summary>Without a rider there is no stone in the pouch.</summary>
    public void SetLoaded(bool isLoaded) => Stone.IsActive = isLoaded;

    /// <summary>The stone leaves as the band is at its shortest.</summary>
    public void PlayShot(Func<bool> isLoaded)
    {
        var tweens = Turret.Runtime.Tweens;
        tweens.StopFor(Band, complete: true);
        tweens.Sequence(Band)
            .Then(tweens.Number(Band, 1, 1.6f, 0.18f, Draw))
            .Then(tweens.Number(Band, 1.6f, 0.05f, 0.077f, Draw))
            .Call(() => Stone.IsActive = false)
            .Then(tweens.Number(Band, 0.05f, 1, 0.7f, Draw).Eased(Ease.OutElastic))
            .Call(() => Stone.IsActive = isLoaded());
    }

    private void Draw(float stretch) =>
        (Band.LocalScale, Stone.LocalPosition) = (new Vector3(1, 1, stretch), Pouch with { Z = Pouch.Z * stretch });
}
