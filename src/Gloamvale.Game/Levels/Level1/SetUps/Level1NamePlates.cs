/*
 * Puts a name plate at each Pt_NamePlate_ node, solid and open to interaction, with the quarter's
 * name written on it. The node's name tells which quarter the plate is for, and that quarter goes
 * both to the plate's behaviour and to the term of its text.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Town;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>A sign at each quarter, at which the player dresses it.</summary>
internal sealed class Level1NamePlates : ILevelSetUp
{
    private const string Anchors = "Pt_NamePlate_";

    public void SetUp(LevelBuilder level)
    {
        foreach (var foot in level.Nodes(Anchors))
        {
            // What follows the prefix must be a QuarterId name, or Enum.Parse throws and the
            // set-up stops.
            var quarter = Enum.Parse<QuarterId>(foot.Name[Anchors.Length..]);
            var plate = foot.AddFitting("NamePlate").Boxed();
            // It takes the collider that Boxed has added, so Boxed must come first.
            plate.Add(new SolidObstacle(plate.Require<BoxCollider>()));
            plate.Add(new CitySkinNamePlate(quarter, plate.Add(new InteractableFlow())));
            WriteName(plate, IdParser.QuarterEquipTerm(quarter));
        }
    }

    private static void WriteName(SceneObject plate, string term)
    {
        var words = plate.AddChild("Name", new Vector3(0, 1.12f, 0.116f));
        words.LocalAngles = new Vector3(0, 180, 0);
        words.Add(new WorldText
        {
            Term = term,
            Tint = Color.Hex(0x33264A),
            Style = new() { Weight = Engine.Interface.Typography.FontWeight.Bold },
            FontSize = 0.17f,
            MostWidth = 0.86f,
            Reach = 10,
            FacesViewer = false,
        });
    }
}
