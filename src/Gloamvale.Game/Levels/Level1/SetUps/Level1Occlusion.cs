using Gloamvale.Engine.Drawing.Rooms;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>From the street, the waterworks' two lower floors hide its back garden and a part of the town.</summary>
internal sealed class Level1Occlusion : ILevelSetUp
{
    public void SetUp(LevelBuilder level) =>
        level.Scene.Runtime.Drawing.Rooms.Occluder =
            new Occluder(new Bounds(new Vector3(-9.9f, -4, 0.3f), new Vector3(9.9f, 7, 14.5f)), From: 12);
}
