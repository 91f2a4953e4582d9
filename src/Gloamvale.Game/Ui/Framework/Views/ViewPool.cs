using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Game.Ui.Framework.Views;

/// <summary>A scene's views by content key: what was returned is handed out again instead of being made anew.</summary>
public sealed class ViewPool : IAssetRequestor, IDisposable
{
    private readonly AssetProvider _assets;
    private readonly Scene _scene;
    private readonly ISceneController _sceneController;
    private readonly SceneObject _root;
    private readonly Dictionary<string, List<View>> _pushedObjects = [];
    private readonly List<View> _openObjects = [];

    public ViewPool(AssetProvider assets, Scene scene, ISceneController sceneController)
    {
        _assets = assets;
        _scene = scene;
        _sceneController = sceneController;
        _root = scene.Runtime.CreateObject(nameof(ViewPool));
        sceneController.LoadSceneEvent += LetGo;
    }

    public event Action<IAssetRequestor>? Disposed;

    /// <summary>At its parent's origin. Null when the view is no <typeparamref name="T"/>.</summary>
    public Task<T?> PopAsync<T>(string name, SceneObject? parent = null, string? additionalData = null) where T : class =>
        PopAsync<T>(name, parent?.Position ?? Vector3.Zero, parent?.Rotation ?? Quaternion.Identity, parent, additionalData);

    /// <summary>The pose is in the world. Null when the view is no <typeparamref name="T"/>; cancelled once the scene has ended.</summary>
    public async Task<T?> PopAsync<T>(
        string name, Vector3 position, Quaternion rotation, SceneObject? parent = null, string? additionalData = null) where T : class
    {
        if (string.IsNullOrEmpty(name))
            throw new ArgumentNullException(nameof(name));
        _scene.Token.ThrowIfCancellationRequested();

        parent = parent.OrNull() ?? _root;
        var view = TakeIdle(name) ?? await Create(name, position, rotation, parent);
        view.Object.SetParent(parent, keepWorldPose: false);
        view.Object.SetPose(position, rotation);
        view.Object.LocalScale = view.OwnScale;
        view.BeginUse();
        view.ParseAdditionalData(additionalData);

        // Listed first, since a view may send itself straight back.
        _openObjects.Add(view);
        view.OnPop();
        return view as T;
    }

    public void Push(View view, SceneObject? parent = null)
    {
        _openObjects.Remove(view);
        if (view.IsDestroyed)
            return;

        view.Disable();
        view.OnPush();

        // While the scene is torn down the root may be gone already, and a view put below it would never be destroyed.
        if (_root.IsDestroyed)
            return;

        view.Object.SetParent(parent.OrNull() ?? _root, keepWorldPose: false);
        if (!_pushedObjects.TryGetValue(view.Name, out var idle))
            _pushedObjects[view.Name] = idle = [];
        if (!idle.Contains(view))
            idle.Add(view);
    }

    /// <summary>A component of the template itself, to read its settings without making a view.</summary>
    public async Task<T?> GetFromTemplate<T>(string name) where T : class => (await _assets.Get<Template>(this, name)).Prototype.Get<T>();

    public void Dispose()
    {
        _sceneController.LoadSceneEvent -= LetGo;
        LetGo();
    }

    // The views stay where they are, since the scene is still seen until the next one takes its place.
    private void LetGo()
    {
        var open = _openObjects.FindAll(view => !view.IsDestroyed);
        _openObjects.Clear();
        foreach (var view in open)
            _scene.Runtime.Log.Guard(view, static view => view.OnPush());
        Disposed?.Invoke(this);
    }

    private View? TakeIdle(string name)
    {
        var idle = _pushedObjects.GetValueOrDefault(name);
        idle?.RemoveAll(static view => view.IsDestroyed);
        if (idle is not [var oldest, ..])
            return null;

        idle.RemoveAt(0);
        return oldest;
    }

    private async Task<View> Create(string name, Vector3 position, Quaternion rotation, SceneObject parent)
    {
        var template = await _assets.Get<Template>(this, name);
        var localRotation = Quaternion.Conjugate(parent.Rotation) * rotation;
        var made = template.Instantiate(_scene.Container, parent, parent.ToLocal(position), localRotation);
        if (made.Get<View>() is not { } view)
        {
            made.Destroy();
            throw new InvalidOperationException($"The template \"{name}\" has no view at its root.");
        }

        view.Name = name;
        view.Pool = this;
        view.OwnScale = made.LocalScale;
        return view;
    }
}
