/*
 * Shows two service features side by side. Build registers two apple templates, one of them under
 * a label, and wires a toggle to Stand, which fetches the plain key each time and reports the key
 * of the template it got. The ad button is separate: it asks the advertisement handler for a
 * rewarded ad, and the reward event writes to the same status text.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Gallery.Services;

/// <summary>A label swaps what is found under a content key; and the stand-in for a rewarded ad.</summary>
public sealed class ServicesGallery : SceneDefinition
{
    private const string Apple = "Gallery/Apple";
    private const string BlockApple = Apple + "@Blocks";
    private const string BlocksLabel = "Gallery/Blocks";

    public override string Name => "Gallery/Services";

    public override void Build(Scene scene)
    {
        var content = scene.Runtime.Content;
        content.AddTemplate(Apple, root => BuildApple(root, Shapes.Sphere(0.55f), Shapes.Cylinder(0.04f, 0.3f)));
        content.AddTemplate(BlockApple, root => BuildApple(root, Shapes.Box(new(0.95f)), Shapes.Box(new(0.14f, 0.3f, 0.14f))));
        // Stand loads its overrides by this label; without it the block apple couldn't be found
        // through the toggle.
        content.Label(BlocksLabel, BlockApple);

        var camera = scene.Add("Camera", new Vector3(0, 2.1f, -3.6f));
        camera.Add(new Camera { IsMain = true });
        camera.LookAt(new Vector3(0, 1, 0));
        scene.Add("Lawn").Add(new MeshRenderer(Shapes.Plane(400, 400), new Material(Color.Hex(0x5E8A52))));
        scene.Add("Pedestal", new Vector3(0, 0.4f, 0))
            .Add(new MeshRenderer(Shapes.Cylinder(0.7f, 0.8f), new Material(Color.Hex(0xC9BBA4))));
        var stand = scene.Add("Stand", new Vector3(0, 1.3f, 0)).Add<Stand>();

        var canvas = scene.Add("Interface").Add<Canvas>();
        var status = canvas.AddHudPlate().At(Anchor.Top, 0, 24).AddHudText();
        stand.Shown += key => status.Text = $"\"{Apple}\" finds \"{key}\"";
        var controls = canvas.AddPanel().At(Anchor.Bottom, 0, -24).Sized(760);
        controls.AddCaptionedRow("Blocks override", Icons.Apple).AddToggle("Blocks").Changed += stand.SetOverride;
        var watch = controls.AddButton("Watch", "Watch an ad");

        var ads = scene.Container.Resolve<IAdvertisementHandler>();
        scene.Container.Resolve<InternetCheckerController>().StartInternetChecking();
        ads.InitializeAds();
        watch.Clicked += () => ads.ShowRewarded(AdPlacement.none, RewardedState.Undefined);
        ads.OnRewardedVideoRewardReceived += OnReward;
        // Unsubscribes when the scene's token is cancelled, so that a later reward doesn't write
        // to the text of a scene that has gone.
        scene.Token.Register(() => ads.OnRewardedVideoRewardReceived -= OnReward);

        void OnReward() => status.Text = "Rewarded";
    }

    private static void BuildApple(SceneObject root, Mesh body, Mesh stalk)
    {
        root.Add(new MeshRenderer(body, new Material(Color.Hex(0xD8432F))));
        root.AddChild("Stalk", new Vector3(0, 0.6f, 0)).Add(new MeshRenderer(stalk, new Material(Color.Hex(0x5A3A22))));
    }

    private sealed class Stand : Component, IAssetRequestor, IUpdate
    {
        [Inject] private readonly AssetProvider _assets = null!;
        [Inject] private readonly Container _container = null!;
        private SceneObject? _exhibit;

        public event Action<IAssetRequestor>? Disposed;

        public event Action<string>? Shown;

        /// <summary>
        /// The toggle's handler can't await, so the task is let go with the log at hand.
        /// </summary>
        public void SetOverride(bool isOn) => Show(isOn).Forget(Log);

        /// <summary>
        /// 30 degrees a second, a full turn in 12 seconds.
        /// </summary>
        public void Update() => Object.LocalAngles += new Vector3(0, 30 * Clock.Delta, 0);

        protected override void OnStart() => SetOverride(isOn: false);

        protected override void OnDestroy()
        {
            // Overrides belong to the asset provider and not to this component, so they are
            // cleared here, or the key could still lead to the block apple afterwards.
            _assets.ClearResourcesOverrides();
            Disposed?.Invoke(this);
        }

        private async Task Show(bool isOverridden)
        {
            // Clearing comes first in both cases: switched off, nothing more is needed for the
            // plain apple; switched on, the label's override is cached before the Get below asks
            // for the key.
            _assets.ClearResourcesOverrides();
            if (isOverridden)
                await _assets.CacheResourcesOverrides<Template>([BlocksLabel]);

            var template = await _assets.Get<Template>(this, Apple);
            // The old exhibit goes only once the new template has arrived, so the pedestal isn't
            // bare while it loads. On the first call there is none.
            _exhibit?.Destroy();
            _exhibit = template.Instantiate(_container, Object);
            Shown?.Invoke(template.Key);
        }
    }
}
