/*
 * Finds unused types by reading the sources as text. Each top-level declaration of the game and
 * the engine is cut out with its code, and a word in that code that belongs to a type counts as a
 * use of it. From a few starting points Use follows these words and strikes every type it reaches
 * off the set unused; what remains fails the test. Starting points are the types found by base
 * type or attribute, then the sources of the other projects, then Kept, in that order.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game;

/// <summary>Every type of the game and its engine serves the program or the gallery, or it is kept on purpose.</summary>
public sealed partial class UnusedTypeTests
{
    /// <summary>Nothing uses these. They are promised under these names to whoever writes quests, levels and tools.</summary>
    private const string Kept = """
        AngryState NeighborAngryState NeighborThrownState PolicemanAngryState PolicemanThrownState ThrownState
        VignetteController
        CutScene
        CrossSceneObjectsGroup CrossSceneObjectsInstaller SceneObjectsGroup
        CameraLayerCullingDistance LayerDistance LightmapModifier MeshCombiner ScreenShotMaker StaticBatchingApplier
        TemplateLightmapData
        QueueTask QueueTaskManager
        AnimatedLineRenderer AnimationHelper CameraExtensions ComparisonHelper EnumExtensions EnumType EnumTypeBase
        LayerMaskUtils LinePointTransform ParticleDisabler PlainSceneObject SceneObjectItem SimpleTweenShot UIDAttribute
        WeakReferenceEqualityComparer
        BaseDataSystemUpdateMigration DBHolder JsonDataParser
        BaseInitialPositionProviderArea BaseMinigameObject BaseMinigameSlot BaseObjectSelector BaseRotator BaseSelector
        IMinigameObject IMinigameSlot IObjectPositionController IObjectSelector LevelsManagerUtil PipeMono
        ConditionHubSavedStatusCondition IsGlassBrokenCondition IsPreviousSceneCondition
        WaitAllQuestNode
        CheckpointListNode ClearQuestStatusNode CompareWithCurrentSkinCityNode ConditionHubSavedStatusConditionNode
        CreateBackpackItemInWorldNode DestroyItem EnumerableLastNode EquippedSkinEqualsNode FindBackpackItemInSceneNode
        FindBackpackItemNode GetCommonConfigNode GetDynamicSceneObjectByName GetLockCodeNode GetPlayerSpawnPointNode
        GetPropertyNode GetSceneObjectByName GetViewComponentNode GetItemByType GetItemByUidNode
        HasInventorySpaceNode HideItemInHandsNode ITriggerStay IfEqualsNode ImprovedSeek InitAsBackpackItem IsDoorOpenedNode
        IsGlassBrokenConditionNode IsObjectInTriggerNode IsPreviousSceneConditionNode
        IsShowInterstitialAfterTutorialCinematic IsTutorialNode LoadSceneNode MinigameStatusProviderNode ObjectComparerNode
        ObjectTriggerNode OnLockOpenedNode OpenScreenBlockerNode PlaceWorldItemInHandsNode PlayCutSceneNode
        PlayerRaycasterNode PopView PopViewNode QuestStatusNode RemoveHelpArrowTargetNode RemovePropertyNode
        ReturnToPoolPickedUpGearsNode SetAvailableToTakeNode SetOpenDoorNode SetPlayerAvailableLevels SplitQuest
        StopPlayerNode StopSoundNode TeleportPolicemanNode TriggerEnterNode TriggerExitNode TriggerStayNode WaitAll
        InteractableShop
        CommonOnScreenControl HudLoaderSpaceArcade MinimapNoInternetDisabler PointerButton SitButtonController
        DoorBaseSceneObject MaterialExternalTime
        OutlineTogglerText ProjectorPositionToShader ShaderMaterialScriptTime
        """;

    private static readonly Assembly Game = typeof(Item).Assembly;

    /// <summary>
    /// Types that derive from these or implement them count as used, even when no code mentions
    /// their names.
    /// </summary>
    private static readonly Type[] FindThemselves =
        [typeof(Item), typeof(QuestScript), typeof(ScenarioView), typeof(SceneDefinition), typeof(ITemplateSet)];

    [Fact]
    public void EveryTypeIsUsedOrKeptOnPurpose()
    {
        // Nested types are left out, as their code is part of the type around them.
        var types = Game.GetTypes().Concat(typeof(Runtime).Assembly.GetTypes()).Where(type => !type.IsNested).ToList();
        // One word may lead to several types. UIDAttribute answers to UID too, and a static class
        // to the names of its methods, so an extension call leads to its class.
        var bearers = types.SelectMany(type => WordsFor(type).Select(word => (Word: word, Type: NameOf(type))))
            .ToLookup(pair => pair.Word, pair => pair.Type);
        // Split also returns the captured name, so a file becomes: text before the first type,
        // name, code, name, code. Skip drops the first piece and Chunk pairs the rest. A partial
        // class, or a type with attribute lines, yields several pieces, which the lookup keeps
        // under one name.
        var code = SourcesOf("Gloamvale.Game").Concat(SourcesOf("Gloamvale.Engine"))
            .SelectMany(file => Declaration().Split(file).Skip(1).Chunk(2))
            .ToLookup(part => part[0], part => part[1]);
        var unused = code.Select(type => type.Key).ToHashSet();

        // The attribute may stand on a type or on one of its members; for a member, the type that
        // declares it is used.
        var templates = AttributedMembers.With<TemplateAttribute>(Game).Select(member => member as Type ?? member.DeclaringType!);
        Use(types.Where(type => FindThemselves.Any(type.IsAssignableTo)).Concat(templates).Select(NameOf));
        Use(new[] { "Gloamvale", "Gloamvale.Scripting", "Gloamvale.Gallery" }.SelectMany(SourcesOf).SelectMany(TypesIn));
        var kept = Kept.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        // Must run before the list itself is used, which would strike its names off. It reports a
        // name that other code already reaches, and one that is no longer declared.
        Assert.True(unused.IsSupersetOf(kept), $"These need no place on the list: {string.Join(' ', kept.Except(unused))}");
        Use(kept);
        Assert.True(unused.Count == 0, $"Nothing uses {string.Join(' ', unused)}");

        void Use(IEnumerable<string> names)
        {
            // Remove succeeds only once for each name, so each type's code is read once and
            // circles come to an end. Two types that mention only each other are never reached and
            // stay unused.
            for (var next = new Queue<string>(names); next.TryDequeue(out var name);)
            {
                if (unused.Remove(name))
                    code[name].SelectMany(TypesIn).ToList().ForEach(next.Enqueue);
            }
        }

        IEnumerable<string> TypesIn(string text) =>
            Word().Matches(text).Select(match => match.Value).Distinct().SelectMany(word => bearers[word]);
    }

    /// <summary>
    /// Reflection adds the number of type parameters, as in List`1, while the sources declare plain
    /// List.
    /// </summary>
    private static string NameOf(Type type) => type.Name.Split('`')[0];

    /// <summary>A class of extensions is used without its name.</summary>
    private static IEnumerable<string> WordsFor(Type type) =>
    [
        NameOf(type),
        .. type.IsAssignableTo(typeof(Attribute)) ? [type.Name[..^nameof(Attribute).Length]] : Array.Empty<string>(),
        .. type is { IsAbstract: true, IsSealed: true }
            ? type.GetMethods().Where(method => method.IsStatic).Select(method => method.Name.Split("get_")[^1])
            : [],
    ];

    /// <summary>
    /// Comments are removed first, so that a type mentioned only in a comment doesn't count as
    /// used.
    /// </summary>
    private static IEnumerable<string> SourcesOf(string project) =>
        Directory.GetFiles(Path.Combine(LayerTests.Root.FullName, "src", project), "*.cs", SearchOption.AllDirectories)
            .Select(file => Comment().Replace(File.ReadAllText(file), ""));

    [GeneratedRegex("//.*")]
    private static partial Regex Comment();

    /// <summary>
    /// The lookahead consumes nothing, so the declaration stays in the text that Split returns. The
    /// anchor demands that a line begin with the declaration or its attributes, so indented, nested
    /// types don't start a new piece.
    /// </summary>
    [GeneratedRegex(
        @"^(?=(?:\[.*\]\n)*(?:public|internal) (?:[a-z]+ )*(?:class|struct|interface|enum|record|delegate \S+) (\w+))",
        RegexOptions.Multiline)]
    private static partial Regex Declaration();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
