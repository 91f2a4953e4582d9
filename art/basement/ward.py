"""Where toasters that flew too near the ring get better. Screens between the beds are cover from the Night Nurse."""
from house.props.clutter import card, plates
from house.props.fittings import sign
from house.props.furniture import legs
from house.walls import at

from .appliances import ENAMELS, bed, toaster
from .kit import bulkhead, cord, hanging_lamp, stroke, turret, turret_switch
from .plan import WARD

# x of the beds and of the screens, the wall that they stand against, and the way they look.
ROWS = [((0.2, -3, -6), (-1.5, -4.5, -7.5), -25.75, 0), ((0.2, -3, -6), (-1.5, -4.5, -7.8), -14.25, 180)]


def build(m):
    with WARD.group(m):
        number = 0
        for beds, screens, z, yaw in ROWS:
            for x in beds:
                number += 1
                with m.at((x, 0, z), yaw):
                    _patient(m, number)
            for x in screens:
                with m.at((x, 0, z), yaw):
                    _screen(m)
        # The last cover before the dash behind her.
        with m.at((-9.6, 0, -18.4)):
            _screen(m, folds=2)
        m.zone("WardWatchers", (-13.7, 1.7), (0, 3), (-25.7, -14.3))
        turret(m, "Nurse", (-12, 0, -20), 90, _cap)
        # Behind her back, where she never looks.
        turret_switch(m, "Nurse", (-13.45, 0, -17.2), 90)
        sign(m, at(-13.75, -17.2, 90, 2.3), "NURSE\non / off", 1.1, 0.22)
        sign(m, at(-13.75, -20, 90, 3.6), "VISITING HOURS:\nNONE", 3.4, 0.4)
        _operating_table(m)
        for x, z in ((-1.6, -21.2), (-4.6, -18.8), (-8.6, -25.1)):
            _trolley(m, x, z)
        hanging_lamp(m, at(-3, -20), 6.5, 3.6, "Ward", "sky", 1.1)
        m.glow((-11, 2.6, -20), "ice", 6, 1.6)
        bulkhead(m, at(-12.6, -14.25, 180, 2.4))
        cord(m, [(2, 0, -20.3), (-5.6, 0, -21), (-9.6, 0, -18.6), (-13.2, 0, -17.5)])
        cord(m, [(-13.2, 0, -17.8), (-13, 0, -19.4), (-12.4, 0, -20)])


def _cap(m):
    m.box((0, 0.27, 0.02), (0.42, 0.24, 0.3), "white", taper=(1.35, 0.6), bevel=0.02)
    for turn in (0, 90):
        card(m, at(0, 0.16, y=0.39), 0.05, 0.16, "teal", roll=turn)


def _patient(m, number):
    bed(m, at(0, 0), ENAMELS[number])
    paint, has_toast = ("silver", "peach", "lemon")[number % 3], number == 2
    with m.thing(f"WardWatcher{number}", (0, 0.85, 0.55), kind=("Patient", paint, has_toast), reach=18):
        toaster(m, at(0, 0, y=-0.25), paint, toast=has_toast, bandaged=True, scale=1.4)
    m.pipe([(0.8, 0, 0.4), (0.8, 1.9, 0.4), (0.6, 1.9, 0.4)], 0.018, "silver", 4)
    m.ball((0.6, 1.7, 0.4), (0.09, 0.15, 0.06), "glow:amber", 6)
    m.pipe([(0.6, 1.56, 0.4), (0.5, 0.9, 0.4), (0.2, 0.75, 0.45)], 0.012, "glow:orange", 3, elbow=0.2)
    m.glow((0.3, 1.7, 1.0), "amber", 4, 1.3)
    with m.at((0, 1.75, 0.02), roll=m.random.uniform(-6, 6)):
        card(m, at(0, 0), 0.5, 0.38, "white")
        with m.at((0, 0, 0.005)):
            stroke(m, [(i * 0.07 - 0.21, m.random.uniform(-0.13, 0.13)) for i in range(7)], "orange", 0.02)


def _trolley(m, x, z):
    """Bread for the patients."""
    with m.at((x, 0, z), x * 23):
        for y in (0.2, 0.75):
            m.box((0, y, 0), (0.9, 0.05, 0.55), "silver", bevel=0.015)
        legs(m, 0.84, 0.5, 0.75, "steel", 0.04)
        m.solid((-0.45, 0.45), (0, 0.8), (-0.28, 0.28), "Metal", nav=0)
        for toast in range(5):
            with m.at((toast * 0.13 - 0.28, 0.8, 0), roll=-8):
                m.box((0, 0, 0), (0.035, 0.27, 0.3), "oak", bevel=0.015, taper=(1, 1.1))
                m.box((0, 0.03, 0), (0.045, 0.2, 0.23), "flame", taper=(1, 1.1), skip="-y +y -z +z")
        plates(m, at(0, 0, y=0.25), 4)


def _screen(m, folds=4):
    for fold in range(folds):
        with m.at((0, 0, 0.5 + fold * 0.98), 90 + (-1) ** fold * 10):
            m.box((0, 0.22, 0), (0.94, 1.65, 0.03), ("ice", "sky")[fold % 2])
            m.pipe([(-0.49, 0, 0), (-0.49, 1.95, 0), (0.49, 1.95, 0), (0.49, 0, 0)], 0.022, "silver", 4)
    m.solid((-0.1, 0.1), (0, 1.95), (0, folds * 0.98 + 0.03), "Wood", nav=0)


def _operating_table(m):
    with m.at((-10, 0, -23.4)):
        m.lathe((0, 0, 0), [(0.5, 0), (0.16, 0.15), (0.16, 0.8)], "steel", 8)
        m.box((0, 0.78, 0), (2.0, 0.1, 0.9), "silver", bevel=0.04)
        m.solid((-1, 1), (0, 0.88), (-0.45, 0.45), "Metal", nav=0)
        toaster(m, at(-0.6, 0, 70, 0.88), "rose", asleep=True, scale=1.3)
        plates(m, at(0.75, -0.2, y=0.88), 2)
        hanging_lamp(m, at(0, 0), 5.9, 2.6, colour="ice", power=1.7, reach=6, shade="white")
