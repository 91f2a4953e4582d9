using Silk.NET.OpenGL;

namespace Gloamvale.Engine.Platform;

/// <summary>Asks the driver how long it drew. The answer comes some frames later, and those frames go untimed.</summary>
internal sealed class DrawTimer(GL gl) : IDisposable
{
    private readonly uint _query = gl.GenQuery();
    private bool _isAsked;

    public float? Milliseconds { get; private set; }

    /// <summary>False while the last answer is still to come.</summary>
    public bool TryBegin()
    {
        if (_isAsked)
        {
            if (gl.GetQueryObject(_query, QueryObjectParameterName.ResultAvailable) == 0)
                return false;
            gl.GetQueryObject(_query, QueryObjectParameterName.Result, out ulong nanoseconds);
            Milliseconds = nanoseconds / 1e6f;
        }

        gl.BeginQuery(QueryTarget.TimeElapsed, _query);
        return _isAsked = true;
    }

    public void End() => gl.EndQuery(QueryTarget.TimeElapsed);

    public void Dispose() => gl.DeleteQuery(_query);
}
