/*
 * Finds faults in what is seen: labels that show a raw term, animators whose model lacks a clip,
 * and events awaited in vain. It works on one tree of objects at a time and includes inactive
 * ones, since they may be shown later.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Scripting.Checks;

/// <summary>Labels have their texts, animators their clips, and clips the events that somebody waits for.</summary>
public sealed class LookCheck : IContentCheck
{
    public IEnumerable<string> InObjects(SceneObject root) =>
    [
        .. from label in root.GetAllInChildren<Label>(includeInactive: true)
           where label.ReadsTags && TextTables.LooksLikeTerm(label.Text)
           select $"{label.Object} shows the raw term \"{label.Text}\".",
        .. root.GetAllInChildren<Animator>(includeInactive: true).SelectMany(InAnimator),
    ];

    private static IEnumerable<string> InAnimator(Animator animator)
    {
        var clips = animator.Controller.Clips.ToList();
        foreach (var clip in clips.Where(clip => clip.MissingFrom is not null))
            yield return $"The model \"{clip.MissingFrom}\" has no clip \"{clip.Name}\".";

        // Receivers are sought on the animator's own object. Except also drops repeats, so two
        // receivers that wait for the same missing event give one mistake.
        var awaited = animator.Object.Components.OfType<IClipEventReceiver>().SelectMany(receiver => receiver.AwaitedEvents);
        foreach (var name in awaited.Except(clips.SelectMany(clip => clip.Events).Select(passed => passed.Name)))
            yield return $"No clip of {animator.Object} has the event \"{name}\".";
    }
}
