using System.Collections.Concurrent;
using Engine.Sound;

namespace Engine.Tests.Sound;

public class MixerTests
{
    [Fact]
    public void Music_is_remembered_without_a_device_and_missing_sounds_stay_silent()
    {
        var mixer = new Mixer();
        mixer.Music = "nothing like it";
        for (var i = 0; i < 1000; i++)
            mixer.Play(new Cue("nor this"));
        Assert.Equal("nothing like it", mixer.Music);

        var log = new ConcurrentQueue<string>();
        Log.SendTo(log.Enqueue);
        var buffer = new float[256];
        mixer.Mix(buffer);
        // Music opens in the background.
        SpinWait.SpinUntil(() => log.Count == 2, TimeSpan.FromSeconds(20));
        mixer.Mix(buffer);
        Log.SendTo(null);

        Assert.All(buffer, sample => Assert.Equal(0, sample));
        Assert.Equal(2, log.Count);
    }
}
