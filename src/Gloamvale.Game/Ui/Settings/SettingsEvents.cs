/*
 * Names what the player can do in the settings window and carries it from view to controller: an
 * enum value says which button, toggle or slider was used, and the event adds the new state or
 * value where there is one.
 */
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Ui.Settings;

public enum BtnType
{
    Close = 0,
    Menu = 1,
    Shop = 2,
    Languages = 3,
    OpacityWindowShower = 4,
    DeviceId = 5,
    GunsShop = 6,
    CloudSaveSync = 7,
    CloudSaveMore = 8,
}

public enum TglType
{
    Music = 0,
    Sound = 1,
    LeftHanded = 2,
    Reminders = 3,
}

public enum SldType
{
    Sensitivity = 0,
    ControlsOpacity = 1,
    MapOpacity = 2,
    PointerOpacity = 3,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public interface ITglClick : IEvent<ITglClick, TglType, bool>;

public interface ISldChanged : IEvent<ISldChanged, SldType, float>;

/// <summary>Carries the place in the list of languages.</summary>
public interface IDropDownChange : IEvent<IDropDownChange, int>;
