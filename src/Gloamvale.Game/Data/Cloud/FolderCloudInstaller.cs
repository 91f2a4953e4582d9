namespace Gloamvale.Game.Data.Cloud;

/// <summary>A folder plays the cloud.</summary>
public sealed class FolderCloudInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<CloudFolder>().As<ICloudPlace>();
        container.Bind<ICloudSession, EditorCloudSession>();
        container.Bind<ICloudSaveBackend, FileCloudSaveBackend>();
    }
}
