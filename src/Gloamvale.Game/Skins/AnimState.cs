namespace Gloamvale.Game.Skins;

/// <summary>What a dressed character plays. Levels and graphs store these values.</summary>
public enum AnimState
{
    Idle = 0,
    Walk = 1,
    Run = 2,
    JumpForward = 3,
    Stun = 4,
    Shock = 5,
    Catch = 6,
    Fire = 7,
    Angry = 8,
    Attack1 = 9,
    Attack1End = 10,
    Attack2 = 11,
    Attack2End = 12,
    Attack3 = 13,
    CustomIdle = 14,
    JumpIntoPool = 15,
    JumpFromPool = 16,
    Swim = 17,
    Watching = 18,
    LookingAround = 19,
    WarmUp = 20,
    HitCamera = 21,
    NearGarage = 22,
    Binoculars = 23,
    NearFence = 24,
    NearCao = 25,
    NearVan = 26,
    OldManShovel = 27,
    DefaultIdle = 28,
    BrokenNeckStun = 29,
    ChickenStun = 30,
    UnicornStun = 31,
    DuckStun = 32,
    MinecraftStun = 33,

    /// <summary>Staring at a noise or a glimpse, before he is sure.</summary>
    Alert = 100,
}
