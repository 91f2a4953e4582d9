using System.Reflection;
using Xunit.Sdk;

namespace Gloamvale.Tests;

/// <summary>Errors that contain one of these texts don't fail this test, or the tests of this class.</summary>
public sealed class MayLogAttribute(params string[] texts) : BeforeAfterTestAttribute
{
    private static readonly AsyncLocal<string[]> OfRunningTest = new();

    public static string[] Texts => OfRunningTest.Value ?? [];

    public override void Before(MethodInfo methodUnderTest) => OfRunningTest.Value = [.. Texts, .. texts];

    public override void After(MethodInfo methodUnderTest) => OfRunningTest.Value = [];
}
