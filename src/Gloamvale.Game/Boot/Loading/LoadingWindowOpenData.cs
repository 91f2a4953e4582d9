namespace Gloamvale.Game.Boot.Loading;

/// <param name="IsFakeLoading">False loads the next scene; true only covers a scene that is setting itself up.</param>
public readonly record struct LoadingWindowOpenData(bool IsFakeLoading);
