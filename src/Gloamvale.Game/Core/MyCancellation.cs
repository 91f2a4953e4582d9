namespace Gloamvale.Game.Core;

/// <summary>A flag that work over several frames keeps and looks at.</summary>
public sealed class MyCancellation
{
    public bool IsCancel { get; set; }

    public void Cancel() => IsCancel = true;
}
