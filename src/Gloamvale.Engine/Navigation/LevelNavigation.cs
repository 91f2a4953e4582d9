namespace Gloamvale.Engine.Navigation;

public static class LevelNavigation
{
    /// <summary>Makes the scene's mesh from the level's collision boxes, and a <see cref="NavLink"/> on each of its links.</summary>
    public static NavMesh AddNavigation(this LevelModel level, NavBody? body = null)
    {
        // What moves is in the way only where its own obstacle says so.
        var boxes = level.All("Col_")
            .Where(node => !node.Extras.Has("of") || node.Extras.Flag("nav"))
            .Select(node => new NavBox(node.Box, node.Extras.Flag("nav", true), node.Extras.Text("area")));

        foreach (var (start, extras) in level.All("Link_"))
        {
            start.Add(new NavLink(level[extras.Text("to") ?? ""].Object)
            {
                Kind = extras.Text("kind") ?? "",
                Area = extras.Text("area"),
                IsTwoWay = extras.Flag("both"),
            });
        }

        return level.Root.Runtime.Navigation.Mesh = NavMesh.Bake(boxes, body);
    }
}
