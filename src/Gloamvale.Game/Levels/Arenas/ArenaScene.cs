/*
 * Turns the models of one arena folder into the scene of an online match. PrepareAsync loads the
 * models; Build then places them through AddPlace, gathers their named nodes through FindPlaces
 * and hands these to the match installer, before it adds the camera and the screens. The node
 * names are thus a contract between the models and this code. The concrete scenes at the end
 * differ only in name, folder and atmosphere.
 */
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Boot;
using Gloamvale.Game.Core;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Battle;
using Gloamvale.Game.Ui.Popups.Payouts;

namespace Gloamvale.Game.Levels.Arenas;

/// <summary>The place of an online match. Its models give the anchors, and the match does the rest.</summary>
public abstract class ArenaScene(string name, string arena, Atmosphere atmosphere) : SceneDefinition
{
    private const float CatapultReach = 36;
    private const float WindowReach = 45;

    /// <summary>
    /// Prefix by which both PrepareAsync and AddPlace look up the models, so "City" gives
    /// "Models/Arenas/City".
    /// </summary>
    private readonly string _models = $"Models/Arenas/{arena}";

    public override string Name => name;

    public override Task PrepareAsync(Runtime runtime, IProgress<float> progress)
    {
        string[] keys = [.. runtime.Content.Keys<Model>(_models)];
        PlaceModels.KeepOnly(runtime.Content, PlaceModels.Town, keys);
        return LevelModel.PreloadAsync(runtime.Content, keys);
    }

    public override void Build(Scene scene)
    {
        var level = new LevelBuilder(scene, AddPlace(scene));
        var place = FindPlaces(level);
        // The node names are built from the enum members, PvPBase.A giving "Zone_BaseA", so
        // renaming a member would break the lookup.
        foreach (var team in new[] { PvPBase.A, PvPBase.B })
            scene.Root.Add(new PvPBaseZone(team, level.Model[$"Zone_Base{team}"].Box));
        // An arena without the chalk gets no way signs; a missing guard is passed on as null.
        if (level.Model.Find("Vis_RedChalk")?.Object is { } arrows)
            scene.Add("WaySigns").Add(new PvPWaySigns(arrows, level.Model.Find("Vis_RedGuard")?.Object));
        scene.Container.Install(new PvPLevelInstaller(place));
        scene.Container.Install(new PvPAnalyticInstaller());
        scene.Container.Bind<UiCoinsUpdater>();
        scene.Container.BindInterfaces<SceneBanks>();

        // Until the player is in, the red lane is to be seen.
        var camera = scene.Add("MainCamera").Add(new Camera { IsMain = true });
        Layers.LimitDistances(camera);
        var hud = scene.Add("Hud");
        hud.AddChild("Controls").Add<PvPControlsHud>();
        hud.AddChild("Pockets").Add<PvPWeaponPanel>();
        hud.AddChild("Match").Add<PvPHud>();
        hud.AddChild("QuickChat").Add<PvPQuickChatHud>();
        hud.AddChild("Missed").Add<PvPMissedHud>();
        // Only what hangs under the hud object is handed to the switch. The pause, the waiting
        // room and the result screen are added to the scene beside it.
        scene.Add("HudSwitch").Add(new PvPHudSwitch(hud));
        scene.Add("Pause").Add<PvPPauseHud>();
        scene.Add("WaitingRoom").Add<PvPWaitingRoom>();
        scene.Add("MatchSounds").Add<PvPMatchSounds>();
        scene.Add("Connection").Add<PvPConnectionScreen>();
        scene.Add("Result").Add<PvPResultScreen>();
        if (scene.Runtime.IsDeveloper)
            scene.Add("ArenaPanel").Add<PvPArenaPanel>();
        camera.Object.SetPose(place.Red.Base.Position + new Vector3(0, 3, 0), place.Red.Base.Rotation);
    }

    /// <summary>The place alone, with its light.</summary>
    public LevelModel AddPlace(Scene scene)
    {
        var content = scene.Runtime.Content;
        scene.Runtime.Drawing.Atmosphere = atmosphere;
        var model = new LevelModel(scene.Add("Level"), content.Keys<Model>(_models).Select(key => content.Require<Model>(key)));
        scene.Container.BindInstance(model);
        return model;
    }

    private static PvPSceneRefs FindPlaces(LevelBuilder level)
    {
        // One instance is shared by all panes, since Glaze runs once for each window node.
        var glazing = new Glazing();
        return new PvPSceneRefs(
            TeamOf("A"), TeamOf("B"), Numbered("Pt_Pickup_"),
            [.. new[] { PvPBase.A, PvPBase.B }.SelectMany(CatapultsOf)], [.. Numbered("Zone_Window_").Select(Glaze)]);

        List<SceneObject> Numbered(string prefix) => level.Nodes(prefix);

        SceneObject? Find(string name) => level.Model.Find(name)?.Object;

        PvPTeamPlaces TeamOf(string team) =>
            new(level.Node($"Pt_Base{team}"), Numbered($"Pt_Spawn{team}_"), level.Node($"Pt_Apple{team}"));

        // A team without a catapult node adds nothing, not a null: with only "Pt_CatapultB"
        // present, the list holds a single point, for team B.
        IEnumerable<PvPCatapultPoint> CatapultsOf(PvPBase team) => Find($"Pt_Catapult{team}") is { } point
            ? [new PvPCatapultPoint(point, team, CatapultReach)]
            : [];

        // Select counts from 0 but the panes are numbered from 1, so the first node gets 1. The
        // number follows the order of the nodes, and another order would renumber the panes.
        PvPGlass Glaze(SceneObject pane, int index)
        {
            glazing.Fill(pane, WindowReach);
            return pane.Add(new PvPGlass(index + 1));
        }
    }
}

public sealed class Level1PvPScene() : ArenaScene(Scenes.Level1PvP, "City", ArenaSkies.AppleNight);

public sealed class Level2PvPScene() : ArenaScene(Scenes.Level2PvP, "Cellar", ArenaSkies.CiderCellar);

/// <summary>
/// The with expression makes a copy, so setting the shadow distance to 0 here leaves the shared
/// MarsSkies.BlueDawn as it is.
/// </summary>
public sealed class Level3PvPScene() : ArenaScene(Scenes.Level3PvP, "Greenhouses", MarsSkies.BlueDawn with { ShadowDistance = 0 });

public sealed class MarsCityPvPScene() : ArenaScene(Scenes.MarsCityPvP, "Copy", MarsSkies.BlueDawn with { ShadowDistance = 0 });
