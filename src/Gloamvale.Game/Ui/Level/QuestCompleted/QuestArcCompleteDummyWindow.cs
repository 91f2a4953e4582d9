using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Notes;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.QuestCompleted;

public interface ICloseClick : IEvent<ICloseClick>;

/// <summary>A picture under a finished case: Mary, ticked off. Any click takes it away.</summary>
public sealed class QuestArcCompleteDummyWindow(QuestArcCompleteDummyWindowView view, IWindowHandler windows, AnalyticProvider analytics)
    : Controller<QuestArcCompleteDummyWindowView>(view, windows), ICloseClick
{
    public void OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Close);
        Close();
    }
}

[WindowTemplate(WindowType.QuestArcCompleteDummyWindow, WindowAttribute.Modal)]
public sealed class QuestArcCompleteDummyWindowView : ViewUi<QuestArcCompleteDummyWindow, ICloseClick>
{
    protected override void Build(Element root)
    {
        var sheet = root.AddLeaf(800, out var background, out var close).LaidOut(new Column(Stretches: false));
        sheet.AddPhotograph(new PictureArtwork(Runtime.Content.Require<Picture>("Pictures/Portraits/Mary")));
        sheet.AddIcon(Icons.Check, 230, Paper.Red).At(Anchor.BottomRight, -50, -50);
        OnClick(background, this.Event1);
        OnClick(close, this.Event1);
    }
}
