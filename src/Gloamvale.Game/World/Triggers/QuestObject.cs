namespace Gloamvale.Game.World.Triggers;

public enum QuestObjectType
{
    Other = 0,
    Box = 1,
    HayBale = 2,
    CowDung = 3,
    GreenCrystal = 4,
    GiftBox = 5,
    CodePhone = 6,
    Agatha = 7,
    BrancyConsole = 8,
    BrancyVrHeadSet = 9,
    BrancyTv = 10,
    AgathaCat = 11,
    PinkCat = 12,
    BoxCat = 13,
    Bicycle = 14,
    BoxBoard = 15,
}

/// <summary>Says what a thing that can be carried is to the quests. It sits on the object of the thing's collider.</summary>
public sealed class QuestObject(QuestObjectType type) : Component
{
    public QuestObjectType QuestObjectType => type;
}
