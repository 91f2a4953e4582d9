namespace Gloamvale.Game.Battle;

/// <summary>The small things of a match. With eight players and all that they throw, shadows would cost more than they show.</summary>
internal static class ShadowlessModel
{
    extension(Model model)
    {
        public ModelInstance InstantiateShadowless(SceneObject parent)
        {
            var instance = model.Instantiate(parent);
            foreach (var renderer in instance.Renderers)
                renderer.CastsShadow = false;
            return instance;
        }
    }
}
