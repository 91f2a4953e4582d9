namespace Gloamvale.Engine.Network.Transport;

/// <summary>Lets so many things happen in each span of time.</summary>
internal struct Allowance(int most, double seconds)
{
    private double _since = double.NegativeInfinity;
    private int _taken;

    public bool Take(double now)
    {
        if (now - _since >= seconds)
            (_since, _taken) = (now, 0);
        return _taken++ < most;
    }
}
