using Microsoft.Extensions.Caching.Memory;

namespace Gloamvale.Server;

/// <summary>Everybody who asks the same within a second gets the same answer, so the database is asked once.</summary>
public sealed class SharedAnswers : IDisposable
{
    private static readonly TimeSpan Age = TimeSpan.FromSeconds(1);

    private readonly MemoryCache _answers = new(new MemoryCacheOptions { SizeLimit = 1000 });

    public Task<T> GetAsync<T>(object question, Func<Task<T>> ask) => _answers.GetOrCreate((typeof(T), question), entry =>
    {
        entry.SetSize(1).SetAbsoluteExpiration(Age);
        return new Lazy<Task<T>>(ask);
    })!.Value;

    public void Dispose() => _answers.Dispose();
}
