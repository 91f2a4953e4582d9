using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;

namespace Gloamvale.Game.People;

/// <summary>A character whose name floats above him.</summary>
public interface INpcName
{
    BillboardTextView? BillboardText { set; }

    SceneObject Transform { get; }

    string NpcNameKey { get; }

    Vector3 SpawnPosition { get; }

    bool ShowName { get; }
}

public static class INpcNameExtension
{
    /// <param name="target">What the name turns towards.</param>
    public static async Task SpawnBillboard(this INpcName character, ViewPool pool, SceneObject target)
    {
        if (!character.ShowName || await pool.PopAsync<BillboardTextView>(BillboardTextView.Key, character.Transform) is not { } billboard)
            return;

        billboard.SetTarget(target);
        billboard.SetTerm(character.NpcNameKey);
        billboard.SetPosition(character.SpawnPosition);
        billboard.Object.Layer = Layers.BillboardText;
        character.BillboardText = billboard;
    }
}
