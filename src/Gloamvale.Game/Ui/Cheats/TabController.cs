using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Ui.Cheats;

public interface ITab
{
    void Show();

    void Hide();
}

/// <summary>Builds tabs with their buttons, and shows one at a time.</summary>
public sealed class TabController(ViewPool pool, Log log)
{
    private ITab? _current;

    /// <summary>A tab that fails is logged and left out.</summary>
    public void CreateTab(string text, string key, Element buttonsRoot, Element tabsRoot) =>
        BuildTab(text, key, buttonsRoot.Object, tabsRoot.Object).Forget(log);

    public void ShowTab(ITab tab)
    {
        _current?.Hide();
        _current = tab;
        tab.Show();
    }

    private async Task BuildTab(string text, string key, SceneObject buttonsRoot, SceneObject tabsRoot)
    {
        var tab = (await pool.PopAsync<TabView>(key, tabsRoot))!;
        var button = (await pool.PopAsync<TabButtonView>(nameof(TabButtonView), buttonsRoot))!;
        button.Init(text, () => ShowTab(tab));
        ShowTab(tab);
    }
}
