/*
 * Builds a character's animator from the clips that he and his costume bring. For goes through all
 * values of AnimState, takes the trigger name from the table, adds the trigger and, where a clip
 * is found, a state reachable from any other. Code that wants a pose set off gets the same name
 * from Trigger, so both sides stay in step.
 */
using System.Collections.Frozen;
using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Skins;

/// <summary>Makes the controller of a character. An <see cref="AnimState"/>'s trigger, state and clip all have one name.</summary>
public static class CharacterAnimators
{
    public const string MoveSpeed = "moveSpeedMultiplier";
    public const string CustomIdleSlot = "CustomIdle";

    /// <summary>A costume's clip that replaces all those in which the character stands watch.</summary>
    private const string Shovel = "OldmanShovel";

    private const float Blend = 0.2f;

    /// <summary>
    /// Most names only get a small first letter, so JumpIntoPool is "jumpIntoPool", but Attack1End
    /// is "attack1end" in small letters throughout. Names must match those of the clips. Null means
    /// that the state gets neither trigger nor clip.
    /// </summary>
    private static readonly FrozenDictionary<AnimState, string?> Triggers = Enum.GetValues<AnimState>().ToFrozenDictionary(
        state => state,
        state => state switch
        {
            AnimState.Fire or AnimState.OldManShovel => null,
            AnimState.JumpForward => "jump",
            AnimState.Stun => "stunned",
            AnimState.Shock => "paralyzed",
            AnimState.Attack1End or AnimState.Attack2End or AnimState.CustomIdle => state.ToString().ToLowerInvariant(),
            _ => char.ToLowerInvariant(state.ToString()[0]) + state.ToString()[1..],
        });

    public static string? Trigger(this AnimState state) => Triggers.GetValueOrDefault(state);

    /// <summary>Has every trigger, and a state for each clip that the character has. A costume's own clips replace his.</summary>
    public static AnimatorController For(Model clips, Model? costume = null)
    {
        var controller = new AnimatorController().With(ParameterKind.Float, MoveSpeed);
        Dictionary<AnimState, AnimatorState> states = [];
        foreach (var state in Enum.GetValues<AnimState>())
        {
            if (state.Trigger() is not { } name)
                continue;

            // Added before the clip is looked for, so the trigger exists even for a character who
            // lacks the clip.
            controller.With(ParameterKind.Trigger, name);
            // This state starts with a copy of the idle clip under the slot's name. The costume is
            // not asked here, so its clips don't replace this one.
            var clip = state == AnimState.CustomIdle
                ? clips.Clip("idle") with { Name = CustomIdleSlot }
                : OwnClip(costume, state, name) ?? clips.Clips.FirstOrDefault(clip => clip.Name == name);
            if (clip is null)
                continue;

            var isGait = state is AnimState.Walk or AnimState.Run;
            // Only walking and running follow the speed parameter. Other clips keep their own
            // pace.
            states[state] = controller.Base.State(name, clip, speedParameter: isGait ? MoveSpeed : null);
            controller.Base.AnyTo(states[state], Blend).On(name);
        }

        // This stun passes into the ordinary one when its clip ends. A character with the first
        // clip therefore needs a "stunned" clip too, or the lookup throws; without the first clip
        // the lookup isn't reached.
        states.GetValueOrDefault(AnimState.MinecraftStun)?.To(states[AnimState.Stun], Blend).AtEnd();
        return controller;

        // The range goes by the enum's numbers, 22 to 26, so it takes in Binoculars, NearFence and
        // NearCao as well. If a costume has both the shovel clip and one with the state's name,
        // the one listed first wins.
        static Clip? OwnClip(Model? costume, AnimState state, string name) => costume?.Clips.FirstOrDefault(
            clip => clip.Name == name || (clip.Name == Shovel && state is >= AnimState.NearGarage and <= AnimState.NearVan));
    }
}
