using Gloamvale.Game.Core;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>Takes a thing out of the physical world and puts it back.</summary>
public static class LooseThing
{
    /// <summary>What a thing must not end up inside of, or behind.</summary>
    private static readonly LayerMask Solid = Layers.StaticObstacleLayerMask & ~LayerMask.Of(Layers.RaycastOnly);

    extension(SceneObject thing)
    {
        public void SetKinematic(bool isKinematic)
        {
            if (thing.Get<Body>() is { } body)
                (body.Enabled, body.IsKinematic, body.IsContinuous) = (true, isKinematic, !isKinematic);
        }

        public void SetCollidersEnabled(bool isEnabled)
        {
            foreach (var component in thing.Components)
            {
                if (component is Collider)
                    component.Enabled = isEnabled;
            }
        }

        /// <summary>From now on it only follows its parent, and the hands' camera draws it.</summary>
        public void Carry()
        {
            thing.SetLayerOfTree(Layers.ItemInHands);
            thing.SetCollidersEnabled(false);
            thing.SetKinematic(true);
            thing.Get<Body>()?.Enabled = false;
        }

        public void LetFall()
        {
            thing.SetParent(null);
            thing.SetKinematic(false);
            thing.SetCollidersEnabled(true);
            thing.SetLayerOfTree(Layers.Default);
        }

        /// <summary>Lets it pass through the person until they are apart. At a wall it would otherwise get stuck between the two.</summary>
        public void FallPast(SceneObject person)
        {
            var (body, colliders) = (person.Require<Collider>(), thing.Components.OfType<Collider>().ToList());
            var personLayer = LayerMask.Of(person.Layer);
            Fall().Forget(thing.Runtime.Log);

            async Task Fall()
            {
                colliders.ForEach(collider => collider.LetsThrough |= personLayer);
                await thing.Runtime.Scheduler.While(() => !thing.IsDestroyed
                    && thing.Layer != Layers.ItemInHands && colliders.Exists(Touches));
                colliders.ForEach(collider => collider.LetsThrough &= ~personLayer);
            }

            bool Touches(Collider collider) => collider.Bounds.Intersects(body.Bounds);
        }

        /// <summary>Draws it back towards a point that is known to be free, as far as it takes to be on this side of every wall.</summary>
        public void KeepClearOfWalls(Vector3 free)
        {
            // Less than the player's own radius, so that the sweep never begins inside a wall beside him.
            const float Largest = 0.25f;
            var shape = thing.Get<WorldItem>()?.Shape ?? default;
            var middle = thing.ToWorld(shape.Center);
            var (way, length) = ((middle - free).Normalized(), Vector3.Distance(middle, free));
            var probe = Volume.Sphere(free, Math.Clamp(shape.Size.Length() / 2, 0.05f, Largest));
            List<Hit> hits = [];
            thing.Runtime.Physics.SweepAll(probe, way, length, Solid, hits);
            var clear = hits.Where(hit => !hit.Collider.Object.IsWithin(thing)).Select(hit => hit.Distance).Append(length).Min();
            thing.Position -= way * (length - clear);
        }
    }
}
