using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>What the set-ups of this level all do with its nodes.</summary>
internal static class Anchors
{
    extension(LevelBuilder level)
    {
        /// <summary>Puts the component on what is drawn, and lets the collider stand in for that.</summary>
        public T Usable<T>(string drawn, string collider, T usable)
            where T : Component, IInteractable
        {
            level.Node(collider).Add(new InteractionBridge(level.Node(drawn)));
            return level.Node(drawn).Add(usable);
        }

        /// <summary>One of the level's small models, below an object.</summary>
        public ModelInstance Show(string model, SceneObject root) => level.Scene.Runtime.Content.Require<Model>(model).Instantiate(root);

        public Picture IconOf(ItemType item) => level.Scene.Runtime.Content.Require<Picture>(SpritesHolder.KeyOf(item));
    }
}
