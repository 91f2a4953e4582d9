/*
 * Chooses which template variants the scene uses, then loads what its windows need. The
 * constructor adds the object to the process chain, which later runs Process. That caches the
 * overrides under one label, then loads templates and pictures by window name and scene name.
 * Dispose clears the overrides again.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Boot;

/// <summary>The first step of the menu and of every level: it chooses the templates' variants and loads what will be needed.</summary>
public sealed class ResourcesPreloader : IProcess, IDisposable
{
    private readonly SceneControllerStoryModeWrapper _scenes;
    private readonly IReadOnlyList<WindowPoolConfig> _windows;
    private readonly AssetProvider _assets;

    public ResourcesPreloader(
        ProcessController chain, SceneControllerStoryModeWrapper scenes, IReadOnlyList<WindowPoolConfig> windows, AssetProvider assets)
    {
        (_scenes, _windows, _assets) = (scenes, windows, assets);
        chain.AddProcess(this);
    }

    public int ProcessPriority => -100;

    public Task PreProcess() => Task.CompletedTask;

    public async Task Process()
    {
        // LoadedMode is set before the scene load begins, so the label already fits the scene that
        // is now active.
        var variants = _scenes.IsCardboardLoaded ? ParcelTemplates.Label : "CommonInventoryItemPrefab";
        await _assets.CacheResourcesOverrides<Template>([variants]);

        var windows = _windows.SelectMany(config => config.WindowConfigs).Select(window => window.Name);
        // One key list serves both loads below. A scene named "Town" would add the key
        // "TownPreload".
        string[] keys = [.. windows, _scenes.ActiveSceneName + "Preload"];
        await _assets.LoadResources<Template>(keys);
        await _assets.LoadResources<Picture>(keys);
    }

    public void Dispose() => _assets.ClearResourcesOverrides();
}
