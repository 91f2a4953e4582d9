using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Inventory.Weapons;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;
using Kind = Gloamvale.Game.Contracts.ItemType;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>The template of every kind, under the kind's name: its model, held in one of a few ways, and its view.</summary>
public sealed class ItemTemplates : ITemplateSet
{
    public static string ModelOf(ItemType kind) => $"Models/Items/{kind}";

    public void AddTo(ContentCatalog content)
    {
        foreach (var kind in Enum.GetValues<ItemType>().Where(kind => kind != Kind.None))
            content.AddTemplate(kind.ToString(), root => Build(root, kind));
    }

    private static void Build(SceneObject root, ItemType kind)
    {
        var inTheFist = FistPoseOf(kind);

        // The hands use an object's first interactable, and the valve and the cell have rules of their own.
        if (kind == Kind.WaterValve)
            root.Add(new ValveInteract { ItemType = kind });
        else if (kind == Kind.EnergyCell)
            root.Add(new EnergyCellView { ItemType = kind });
        var item = root.AddTakeable(root.Runtime.Content.Require<Model>(ModelOf(kind)), inTheFist is null ? null : ItemSize.Pistol);
        if (inTheFist is not null)
            item.Pose = inTheFist;
        if (root.Get<BackpackItem>() is null)
            root.Add(ViewOf(kind, root)).ItemType = kind;
        if (root.Require<BackpackItem>() is var view && IsSmallAndSought(view))
            root.Add(new Glint(view));
    }

    private static bool IsSmallAndSought(BackpackItem view) =>
        view is KeyView or AlienKey or Card or ElectronicCard or BrancyPhoto or KingDuck or ValveInteract
        || view.ItemType is Kind.CompactDisc or Kind.ZombieTransmitter or Kind.Nippers or Kind.AgathaBlueprint or Kind.AgathaMemoryChip;

    /// <summary>All other kinds lie on the palm or between both hands, as their measures have it.</summary>
    private static HoldPose? FistPoseOf(ItemType kind) => kind switch
    {
        Kind.Gun or Kind.Blaster or Kind.Shocker or Kind.AppleGun or Kind.DragonGun or Kind.FlowerGun or Kind.EggGun or Kind.ChakraGun
            or Kind.BubbleGun or Kind.CrabGunQuest => HoldPose.Aimed,
        Kind.GateKey or Kind.MedKey or Kind.SilverKey or Kind.GoldKey or Kind.AlienKey or Kind.PrisonKey or Kind.TractorsKey
            or Kind.CrabKey => HoldPose.Pointed,
        Kind.CardSilver or Kind.CardBlue or Kind.CardGold or Kind.CardGreen or Kind.CardRed or Kind.CardPurple or Kind.ElectronicCard
            or Kind.CompactDisc or Kind.AgathaBlueprint or (>= Kind.BrancyPhoto1 and <= Kind.BrancyPhoto4) => HoldPose.Shown,

        // From behind, a beak or a blade is only a stick.
        >= Kind.VornGamesBat and <= Kind.MinecraftPick and not Kind.Pan => HoldPose.ByTheHandle.Twisted(-50),
        Kind.Pan or Kind.Shovel or Kind.CrowBar or Kind.FishingRod or Kind.FishNet or Kind.Saw
            or Kind.Wrench or Kind.Nippers or Kind.Secateur or Kind.Lollipop or Kind.Firecracker or Kind.NewYearPartyPopper
            or Kind.ZombieTransmitter => HoldPose.ByTheHandle,
        _ => null,
    };

    /// <param name="root">Has its model, collider, body and <see cref="WorldItem"/> already.</param>
    private static BackpackItem ViewOf(ItemType kind, SceneObject root) => kind switch
    {
        Kind.Apple => new Apple(),
        Kind.FrozenApple => Special(root, BulletAttribute.Freeze, AppleImpacts.Frozen, "event:/Items/AppleFreeze", ItemEffects.Frost),
        Kind.ExplodingApple =>
            Special(root, BulletAttribute.Exploded, AppleImpacts.Exploding, "event:/Items/AppleBang", ItemEffects.Sparks),
        Kind.GateKey or Kind.MedKey or Kind.SilverKey or Kind.GoldKey or Kind.PrisonKey or Kind.TractorsKey
            or Kind.CrabKey => new KeyView(),
        Kind.CardSilver or Kind.CardBlue or Kind.CardGold or Kind.CardGreen or Kind.CardRed or Kind.CardPurple => new Card(),
        >= Kind.BrancyPhoto1 and <= Kind.BrancyPhoto4 => new BrancyPhoto(),
        Kind.AlienKey => new AlienKey(Part(root, "Vis_Glow")),
        Kind.CrabGunQuest => new CrabGun(),
        Kind.NewYearPresent => new NewYearPresent(root.AddEffect(ItemEffects.Confetti), Part(root, "Vis_Lid")),
        Kind.NewYearPartyPopper => new NewYearPartyPopper(root.AddEffect(ItemEffects.Confetti), root.AddEffect(ItemEffects.Sparks)),
        Kind.NewYearMiniTree => new NewYearMiniTree(Part(root, "Vis_Lights").Require<Drawable>()),
        Kind.Pot => new Pot(Part(root, "Pt_Heating"), Part(root, "Pt_Heating").AddEffect(ItemEffects.Steam)),
        Kind.SecretRocket => new Rocket(),
        Kind.SkinBox => new SkinBox(),
        Kind.Butterfly => new Butterfly(),
        Kind.ToyDuck => new Duck(),
        Kind.KingToyDuck => new KingDuck(root.Add(new InteractableFlow(KingDuck.Available))),
        Kind.Battery => new Battery(),
        Kind.BubbleTank => new BubbleTank(),
        Kind.Cheese => new Cheese(),
        Kind.CrowBar => new CrowBar(),
        Kind.CryoBattery => new CryoBattery(),
        Kind.CryoCapsule => new CryoCapsule(),
        Kind.CryoPlant => new CryoPlant(),
        Kind.Crystal => new Crystal(),
        Kind.ElectronicCard => new ElectronicCard(),
        Kind.Fertilizer => new Fertilizer(),
        Kind.FishingRod => new FishingRod(),
        Kind.Gear => new Gear(),
        Kind.Magnet => new MagnetBackpackItem(),
        Kind.Secateur => new Secateur(),
        Kind.Shovel => new Shovel(),
        Kind.StickyBullet => new StickyBullet(),
        _ => Arsenal.ViewOf(kind, root) ?? new BackpackItem(),
    };

    private static SceneObject Part(SceneObject root, string name) =>
        root.Find(name) ?? throw new KeyNotFoundException($"The model of {root.Name} has no \"{name}\".");

    private static SpecialApple Special(SceneObject root, BulletAttribute effect, string impact, string sound, ParticleStyle aura)
    {
        root.Require<WorldItem>().HasAlternativeStun = true;
        return new SpecialApple
        {
            BulletAttribute = effect,
            ImpactEffectName = impact,
            ImpactSound = sound,
            Particles = { root.AddEffect(aura, plays: true) },
        };
    }
}
