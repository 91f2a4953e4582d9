namespace Gloamvale.Gallery.Yard;

/// <summary>Can be pushed about, and knocks when it is struck.</summary>
public sealed class Crate : Component, IContactListener
{
    private const float QuietestKnock = 1.2f;

    public void OnContactBegan(Contact contact)
    {
        if (contact.Speed > QuietestKnock)
            Runtime.Sounds.Play("event:/Things/CrateBump", contact.Point);
    }

    protected override void OnAttach() => Object.Add(new Body { Mass = 15 });
}
