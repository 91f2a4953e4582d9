using Gloamvale.Engine.Sound;

namespace Gloamvale.Game.Story.Basement;

/// <summary>Turns a sun, and its planets about it. Speeds are degrees a second.</summary>
public sealed class BasementSolarSystem(float sunSpeed, IReadOnlyList<(SceneObject Planet, float Speed)> planets) : Component, IUpdate
{
    public void Update()
    {
        Object.RotateAround(Object.Position, Vector3.UnitY, sunSpeed * Clock.Delta);
        for (var i = 0; i < planets.Count; i++)
            planets[i].Planet.RotateAround(Object.Position, Object.Up, planets[i].Speed * Clock.Delta);
    }

    protected override void OnAttach() => Object.Add(new SoundEmitter { Path = "event:/GeneralCity/SecretRoom/SolarSystemFlying" });
}
